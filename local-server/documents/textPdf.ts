/** A minimal PDF: one page with a few lines of Latin text. */
export function textPdf(lines: string[]): Buffer {
  // Parentheses and backslashes would end or alter a PDF string, so they are escaped. Other
  // characters outside printable ASCII become `?`, which keeps one byte per character and makes
  // `content.length` the stream's byte length.
  const text = lines
    .map((line) => `(${line.replace(/[()\\]/g, '\\$&').replace(/[^ -~]/g, '?')}) Tj 0 -28 Td`)
    .join(' ');
  const content = `BT /F1 20 Tf 72 760 Td ${text} ET`;
  // An object's number is its index plus 1, so references such as `4 0 R` depend on this order.
  const objects = [
    '<< /Type /Catalog /Pages 2 0 R >>',
    '<< /Type /Pages /Kids [3 0 R] /Count 1 >>',
    '<< /Type /Page /Parent 2 0 R /MediaBox [0 0 595 842] /Contents 4 0 R /Resources << /Font << /F1 5 0 R >> >> >>',
    `<< /Length ${content.length} >>\nstream\n${content}\nendstream`,
    '<< /Type /Font /Subtype /Type1 /BaseFont /Helvetica >>',
  ];
  let file = '%PDF-1.4\n';
  const places = objects.map((object, index) => {
    const place = file.length;
    file += `${index + 1} 0 obj\n${object}\nendobj\n`;
    return `${String(place).padStart(10, '0')} 00000 n \n`;
  });
  const end = file.length;
  file += `xref\n0 ${objects.length + 1}\n0000000000 65535 f \n${places.join('')}`;
  file += `trailer\n<< /Size ${objects.length + 1} /Root 1 0 R >>\nstartxref\n${end}\n%%EOF\n`;
  return Buffer.from(file, 'latin1');
}
