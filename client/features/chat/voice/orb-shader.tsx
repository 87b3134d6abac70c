import { MeshGradient } from "@paper-design/shaders-react";

interface OrbShaderProps {
  colours: string[];
}

export function OrbShader({ colours }: OrbShaderProps) {
  return <MeshGradient colors={colours} className="absolute inset-0" />;
}
