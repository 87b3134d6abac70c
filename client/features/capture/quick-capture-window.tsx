export function QuickCaptureWindow() {
  return null;
}
