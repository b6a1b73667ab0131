using Korvu.Authoring.Sounds.Signal;

namespace Korvu.Authoring.Sounds.Cues;

/// <summary>A short sound and the function that creates it.</summary>
/// <param name="Folder">The folder in content/audio for the finished files.</param>
/// <param name="TakeCount">The number of variants. The game never plays one twice in a row.</param>
/// <param name="Loudness">The loudness of the loudest 0.4 seconds, in LUFS.</param>
/// <param name="CreateTake">Creates the variant with this number, counted from 0.</param>
sealed record Cue(string Folder, string Id, int TakeCount, double Loudness, Func<Foley, int, Clip> CreateTake);
