using Korvu.Authoring.Sounds.Signal;

namespace Korvu.Authoring.Sounds.Cues;

/// <summary>The recipe of an audio item.</summary>
/// <param name="Folder">its category, or "Cards" for what single cards borrow</param>
/// <param name="Loudness">LUFS of the loudest 0.4 seconds</param>
sealed record Cue(string Folder, string Id, int Takes, double Loudness, Func<Foley, int, Clip> Make);
