export function NameScreen() {
  return null;
}
