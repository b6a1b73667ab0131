using Korvu.Authoring.Sounds.Signal;

namespace Korvu.Authoring.Sounds.Cues;

/// <summary>A short sound and the function that creates it.</summary>
/// <param name="Folder">The folder in content/audio for the finished files.</param>
/// <param name="Takes">The number of variants. The game never plays one twice in a row.</param>
/// <param name="Loudness">The loudness of the loudest 0.4 seconds, in LUFS.</param>
/// <param name="Make">Creates one variant. The first has the number 0.</param>
sealed record Cue(string Folder, string Id, int Takes, double Loudness, Func<Foley, int, Clip> Make);
