/** A published model, stored under its own name. */
export interface ModelFile {
  /**
   * A bare name without a folder; in both entries it is also the last part of the url.
   */
  file: string;
  url: string;
  sizeBytes: number;
  /**
   * Written in lower-case hexadecimal, so a digest compared as text needs the same form.
   */
  sha256: string;
}

/** Speech to text. */
export const WHISPER_MODEL = {
  id: "large-v3-turbo-q5_0",
  file: "ggml-large-v3-turbo-q5_0.bin",
  url: "https://huggingface.co/ggerganov/whisper.cpp/resolve/main/ggml-large-v3-turbo-q5_0.bin",
  sizeBytes: 574_041_195,
  sha256: "394221709cd5ad1f40c46e6031ca61bce88931e6e088c188294c6d5a55ffa7e2",
} as const satisfies ModelFile & { id: string };

/** Tells speech from silence. */
export const VAD_MODEL: ModelFile = {
  file: "ggml-silero-v6.2.0.bin",
  url: "https://huggingface.co/ggml-org/whisper-vad/resolve/main/ggml-silero-v6.2.0.bin",
  sizeBytes: 885_098,
  sha256: "2aa269b785eeb53a82983a20501ddf7c1d9c48e33ab63a41391ac6c9f7fb6987",
};

/**
 * The id of WHISPER_MODEL is not visible through this list. Both files together take 574,926,293
 * bytes.
 */
export const MODEL_FILES: readonly ModelFile[] = [WHISPER_MODEL, VAD_MODEL];
