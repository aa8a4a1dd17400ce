// The only file that imports the library, so that it becomes a chunk of its own. Use it through `lazyCharts`.
export { BarChart, LineChart, PieChart } from 'react-native-gifted-charts';
