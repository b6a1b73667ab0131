using Korvu.Authoring.Sounds.Signal;

namespace Korvu.Authoring.Sounds.Cues;

/// <summary>The recipe for a short sound.</summary>
/// <param name="Folder">Its category, or "Cards" for the sounds that cards share.</param>
/// <param name="Loudness">The loudness of the loudest 0.4 seconds, in LUFS.</param>
sealed record Cue(string Folder, string Id, int Takes, double Loudness, Func<Foley, int, Clip> Make);
