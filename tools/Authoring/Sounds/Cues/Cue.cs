using Korvu.Authoring.Sounds.Signal;

namespace Korvu.Authoring.Sounds.Cues;

/// <summary>A short sound and the function that creates it.</summary>
/// <param name="Folder">Its category, or "Cards" for the sounds that cards share.</param>
/// <param name="Takes">The number of variants, which the game plays in turn.</param>
/// <param name="Loudness">The loudness of the loudest 0.4 seconds, in LUFS.</param>
/// <param name="Make">Creates a variant with this number, starting at 0.</param>
sealed record Cue(string Folder, string Id, int Takes, double Loudness, Func<Foley, int, Clip> Make);
