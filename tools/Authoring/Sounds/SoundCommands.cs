using Korvu.Authoring.Sounds.Cues;
using Korvu.Authoring.Sounds.Music;
using Korvu.Authoring.Sounds.Places;
using Korvu.Authoring.Sounds.Signal;

namespace Korvu.Authoring.Sounds;

static class SoundCommands
{
    public const string Folder = "content/audio";

    /// <summary>In LUFS.</summary>
    const double MusicLoudness = -20, AmbienceLoudness = -32;

    public static void RenderCues(string[] names)
    {
        Parallel.ForEach(AllCues.All.Where(cue => names.Length == 0 || names.Any(cue.Id.StartsWith)), cue =>
        {
            for (var takeIndex = 0; takeIndex < cue.TakeCount; takeIndex++)
            {
                var clip = cue.CreateTake(new Foley(new Random(takeIndex + 1)), takeIndex);
                Mastering.Save(Mastering.NormalizeCue(clip, cue.Loudness),
                    $"{Folder}/{cue.Folder}/{cue.Id}_{takeIndex + 1}.ogg", quality: 5);
            }
        });
    }

    public static void RenderMusic(string[] names, bool onlyPrintsLoudness = false)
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
            if (onlyPrintsLoudness)
            {
                PartLoudness.Print(score);
                continue;
            }
            var layers = ScoreRenderer.Render(score);
            LoopSeam.MoveToQuietestMoment(layers.Values);
            Mastering.NormalizeLayers(layers.Values, MusicLoudness);
            var layerNumber = 0;
            foreach (var layer in layers.Values)
                layer.Save($"{Folder}/Music/{name}_{++layerNumber}.ogg", quality: 4);
        }
    }

    public static void RenderAmbience(string[] names)
    {
        foreach (var (name, createAmbience) in Arenas.All.Where(arena =>
            names.Length == 0 || names.Any(arena.Key.StartsWith)))
        {
            var clip = createAmbience().Clip;
            LoopSeam.MoveToQuietestMoment([clip]);
            Mastering.NormalizeLayers([clip], AmbienceLoudness);
            clip.Save($"{Folder}/Ambience/AMB_{name}_1.ogg", quality: 2);
        }
    }
}
