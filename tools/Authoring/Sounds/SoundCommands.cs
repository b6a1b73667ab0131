using Korvu.Authoring.Sounds.Cues;
using Korvu.Authoring.Sounds.Music;
using Korvu.Authoring.Sounds.Places;
using Korvu.Authoring.Sounds.Signal;

namespace Korvu.Authoring.Sounds;

/// <summary>The commands that make the files in content/audio.</summary>
static class SoundCommands
{
    public const string Folder = "content/audio";

    /// <summary>The loudness of the files in LUFS. For music, it is that of all layers together.</summary>
    const double MusicLoudness = -20, AmbienceLoudness = -32;

    /// <summary>Renders the cues, or those that begin with one of these names.</summary>
    public static void Cues(string[] names)
    {
        Parallel.ForEach(CueBook.All.Where(cue => names.Length == 0 || names.Any(cue.Id.StartsWith)), cue =>
        {
            for (var take = 0; take < cue.Takes; take++)
                Master.Save(Master.Cue(cue.Make(new Foley(
                    new Random(take + 1)), take), cue.Loudness), $"{Folder}/{cue.Folder}/{cue.Id}_{take + 1}.ogg", 5);
        });
    }

    /// <summary>
    /// Renders the scores, or those that begin with one of these names. A score with clashing notes is not rendered.
    /// </summary>
    /// <param name="balance">Prints how loud each part is, compared with all others, and renders nothing.</param>
    public static void Music(string[] names, bool balance = false)
    {
        foreach (var file in Directory.GetFiles("content/scores", "*.score").Order())
        {
            var name = Path.GetFileNameWithoutExtension(file);
            if (names.Length > 0 && !names.Any(name.StartsWith))
                continue;
            var score = Score.Read(file);
            Console.WriteLine(FormattableString.Invariant(
                $"{name}: {score.Title}, {score.Bars} bars, {score.Seconds:F1} s"));
            var faults = Harmony.Faults(score).ToList();
            faults.ForEach(fault => Console.WriteLine("  " + fault));
            if (faults.Count > 0)
                continue;
            if (balance)
            {
                Balance.Print(score);
                continue;
            }
            var layers = Band.Play(score);
            Seam.Move(layers.Values);
            Master.Music(layers.Values, MusicLoudness);
            var number = 0;
            foreach (var layer in layers.Values)
                layer.Save($"{Folder}/Music/{name}_{++number}.ogg", 4);
        }
    }

    /// <summary>Renders the ambience of the arenas, or of those that begin with one of these names.</summary>
    public static void Places(string[] names)
    {
        foreach (var (name, make) in Arenas.All.Where(place => names.Length == 0 || names.Any(place.Key.StartsWith)))
        {
            var clip = make().Clip;
            Seam.Move([clip]);
            Master.Music([clip], AmbienceLoudness);
            clip.Save($"{Folder}/Ambience/AMB_{name}_1.ogg", 2);
        }
    }
}
