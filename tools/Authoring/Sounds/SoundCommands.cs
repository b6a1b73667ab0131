using Korvu.Authoring.Sounds.Cues;
using Korvu.Authoring.Sounds.Music;
using Korvu.Authoring.Sounds.Places;
using Korvu.Authoring.Sounds.Signal;

namespace Korvu.Authoring.Sounds;

/// <summary>The commands that create the files in content/audio.</summary>
static class SoundCommands
{
    public const string Folder = "content/audio";

    /// <summary>The loudness of the files in LUFS. Music has it when all of its layers play together.</summary>
    const double MusicLoudness = -20, AmbienceLoudness = -32;

    /// <summary>
    /// Renders the short sounds. If there are names, renders only sounds whose ids start with one of them.
    /// </summary>
    public static void RenderCues(string[] names)
    {
        Parallel.ForEach(AllCues.All.Where(cue => names.Length == 0 || names.Any(cue.Id.StartsWith)), cue =>
        {
            for (var take = 0; take < cue.TakeCount; take++)
            {
                var clip = cue.CreateTake(new Foley(new Random(take + 1)), take);
                Mastering.Save(
                    Mastering.NormalizeCue(clip, cue.Loudness), $"{Folder}/{cue.Folder}/{cue.Id}_{take + 1}.ogg", 5);
            }
        });
    }

    /// <summary>
    /// Renders the music. If there are names, renders only scores whose names start with one of them. A score with
    /// clashing notes is not rendered.
    /// </summary>
    /// <param name="onlyPrintsBalance">Whether to print how loud each part is, instead of rendering the music.</param>
    public static void RenderMusic(string[] names, bool onlyPrintsBalance = false)
    {
        foreach (var file in Directory.GetFiles("content/scores", "*.score").Order())
        {
            var name = Path.GetFileNameWithoutExtension(file);
            if (names.Length > 0 && !names.Any(name.StartsWith))
                continue;
            var score = Score.Read(file);
            Console.WriteLine(FormattableString.Invariant(
                $"{name}: {score.Title}, {score.BarCount} bars, {score.Seconds:F1} s"));
            var clashes = HarmonyCheck.FindClashes(score).ToList();
            clashes.ForEach(clash => Console.WriteLine("  " + clash));
            if (clashes.Count > 0)
                continue;
            if (onlyPrintsBalance)
            {
                PartBalance.Print(score);
                continue;
            }
            var layers = ScoreRenderer.Render(score);
            LoopSeam.MoveToQuietestMoment(layers.Values);
            Mastering.NormalizeLayers(layers.Values, MusicLoudness);
            var layerNumber = 0;
            foreach (var layer in layers.Values)
                layer.Save($"{Folder}/Music/{name}_{++layerNumber}.ogg", 4);
        }
    }

    /// <summary>
    /// Renders the ambience of the arenas. If there are names, renders only arenas whose names start with one of them.
    /// </summary>
    public static void RenderAmbience(string[] names)
    {
        foreach (var (name, createAmbience) in Arenas.All.Where(arena =>
            names.Length == 0 || names.Any(arena.Key.StartsWith)))
        {
            var clip = createAmbience().Clip;
            LoopSeam.MoveToQuietestMoment([clip]);
            Mastering.NormalizeLayers([clip], AmbienceLoudness);
            clip.Save($"{Folder}/Ambience/AMB_{name}_1.ogg", 2);
        }
    }
}
