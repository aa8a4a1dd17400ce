/*
 * Makes Chinese the global dayjs locale. The locale's import registers it and is needed first.
 */
import dayjs from 'dayjs';
import 'dayjs/locale/zh-cn';

dayjs.locale('zh-cn');
