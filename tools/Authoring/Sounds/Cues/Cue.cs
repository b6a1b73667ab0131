using Korvu.Authoring.Sounds.Signal;

namespace Korvu.Authoring.Sounds.Cues;

/// <summary>A short sound in several variants, called takes.</summary>
/// <param name="Loudness">In LUFS, measured over the loudest 0.4 seconds.</param>
/// <param name="CreateVariant">Receives a builder for the sound and the index of the variant.</param>
sealed record Cue(string Folder, string Id, int VariantCount, double Loudness,
    Func<SoundBuilder, int, Clip> CreateVariant);
