/*
 * Renders cues, music and ambience to Ogg files below AudioFolder. Each command takes id or name
 * prefixes, and an empty array selects everything. Cues are normalized singly and saved with a
 * peak check, while music and ambience are loops whose seam is moved before their loudness is set.
 * Paths are relative, so the working directory must contain the content folder.
 */
using Korvu.Authoring.Sounds.Cues;
using Korvu.Authoring.Sounds.Music;
using Korvu.Authoring.Sounds.Places;
using Korvu.Authoring.Sounds.Signal;

namespace Korvu.Authoring.Sounds;

static class SoundCommands
{
    public const string AudioFolder = "content/audio";

    /// <summary>In LUFS.</summary>
    const double MusicLoudness = -20, AmbienceLoudness = -32;

    public static void RenderCues(string[] prefixes)
    {
        Parallel.ForEach(AllCues.All.Where(cue => prefixes.Length == 0 || prefixes.Any(cue.Id.StartsWith)), cue =>
        {
            for (var variantIndex = 0; variantIndex < cue.VariantCount; variantIndex++)
            {
                // Each variant has its own generator, seeded by its number. Parallel cues
                // therefore share no random state, and the result does not depend on which thread
                // runs first.
                var clip = cue.CreateVariant(new SoundBuilder(new Random(variantIndex + 1)), variantIndex);
                Mastering.Save(Mastering.NormalizeCue(clip, cue.Loudness),
                    $"{AudioFolder}/{cue.Folder}/{cue.Id}_{variantIndex + 1}.ogg", quality: 5);
            }
        });
    }

    public static void RenderMusic(string[] prefixes, bool onlyPrintsLoudness = false)
    {
        foreach (var file in Directory.GetFiles("content/scores", "*.score").Order())
        {
            var name = Path.GetFileNameWithoutExtension(file);
            if (prefixes.Length > 0 && !prefixes.Any(name.StartsWith))
                continue;
            var score = Score.Read(file);
            Console.WriteLine(FormattableString.Invariant(
                $"{name}: {score.Title}, {score.BarCount} bars, {score.Seconds:F1} s"));
            var clashes = HarmonyCheck.FindClashes(score).ToList();
            clashes.ForEach(clash => Console.WriteLine("  " + clash));
            // A score with clashes is only reported. Its existing audio files stay as they are,
            // and its loudness is not printed either.
            if (clashes.Count > 0)
                continue;
            if (onlyPrintsLoudness)
            {
                PartLoudness.Print(score);
                continue;
            }
            var layers = ScoreRenderer.Render(score);
            // All layers get the same shift in one call, because moving them separately would put
            // them out of step.
            LoopSeam.MoveToQuietestMoment(layers.Values);
            Mastering.NormalizeLoop(layers.Values, MusicLoudness);
            var layerNumber = 0;
            // File numbers follow the order in which the renderer returns the layers, so a change
            // of that order renames the music files.
            foreach (var layer in layers.Values)
                layer.Save($"{AudioFolder}/Music/{name}_{++layerNumber}.ogg", quality: 4);
        }
    }

    public static void RenderAmbience(string[] prefixes)
    {
        foreach (var (name, createAmbience) in ArenaSounds.All.Where(arena =>
            prefixes.Length == 0 || prefixes.Any(arena.Key.StartsWith)))
        {
            var clip = createAmbience().Loop;
            // The list only wraps the clip. Both calls change its samples in place, so the same
            // clip can be saved afterwards.
            LoopSeam.MoveToQuietestMoment([clip]);
            Mastering.NormalizeLoop([clip], AmbienceLoudness);
            clip.Save($"{AudioFolder}/Ambience/AMB_{name}_1.ogg", quality: 2);
        }
    }
}
