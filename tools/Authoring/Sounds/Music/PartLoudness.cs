/*
 * Writes a table to the console with one line for each section and layer of a score. Print
 * collects the clips of the parts through the renderer's callback, measures each clip within the
 * borders of a section, and sums the powers of the parts that are heard with a layer. The clips
 * contain no echo, so the numbers compare the direct sound only.
 */
using Korvu.Authoring.Sounds.Signal;

namespace Korvu.Authoring.Sounds.Music;

/// <summary>Compares the loudness of each part with that of all other parts together.</summary>
static class PartLoudness
{
    public static void Print(Score score)
    {
        var renderedParts = new List<(Part Part, Clip Clip)>();
        // The renderer calls back for one part after the other, when its parallel work is done, so
        // the list needs no lock. It skips parts without notes, so indexes into renderedParts and
        // score.Parts can differ.
        ScoreRenderer.Render(score, onPartRendered: (part, clip) => renderedParts.Add((part, clip)));
        for (var i = 0; i < score.Sections.Count; i++)
        {
            var (sectionName, firstBar) = score.Sections[i];
            // Bar 8 with 4 beats per bar at 120 beats per minute starts at 8 * 4 * 60 / 120 = 16
            // seconds.
            var startSample = Clip.CountSamples(seconds: firstBar * score.BeatsPerBar * 60 / score.BeatsPerMinute);
            var endSample = i + 1 < score.Sections.Count
                ? Clip.CountSamples(seconds: score.Sections[i + 1].FirstBar * score.BeatsPerBar
                    * 60 / score.BeatsPerMinute)
                : renderedParts[0].Clip.SampleCount;
            // The powers of several sounds can be added, but not their decibels.
            var powers = renderedParts.ConvertAll(part =>
                Math.Pow(10, Loudness.GetAverage(part.Clip.CopyRange(startSample, endSample - startSample)) / 10));
            foreach (var layer in score.Parts.Select(part => part.LayerName).Distinct())
            {
                // The first layer can play alone, but while the second one plays, the parts of both are heard.
                var isFirstLayer = layer == score.Parts[0].LayerName;
                var audiblePartIndexes = Enumerable.Range(0, renderedParts.Count)
                    .Where(index => !isFirstLayer || renderedParts[index].Part.LayerName == layer)
                    .ToList();
                var totalPower = audiblePartIndexes.Sum(index => powers[index]);
                // At -25 dB, a part has about 0.3 % of the power of all the others.
                const int minRelativeDecibels = -25;
                var partDescriptions = audiblePartIndexes.Select(index => (renderedParts[index].Part.Name,
                    RelativeDecibels: 10 * Math.Log10(powers[index] / (totalPower - powers[index]))))
                    .Where(part => part.RelativeDecibels > minRelativeDecibels)
                    .OrderByDescending(part => part.RelativeDecibels)
                    .Select(part => FormattableString.Invariant($"{part.Name} {part.RelativeDecibels:F0}"));
                var partList = string.Join("  ", partDescriptions);
                Console.WriteLine(FormattableString.Invariant(
                    $"  {sectionName,-11}{layer,-6}{10 * Math.Log10(totalPower),6:F1}  {partList}"));
            }
        }
    }
}
