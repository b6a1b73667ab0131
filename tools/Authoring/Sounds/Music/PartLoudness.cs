using Korvu.Authoring.Sounds.Signal;

namespace Korvu.Authoring.Sounds.Music;

/// <summary>
/// Prints how loud each part of a score is in each section, compared with all other parts together.
/// </summary>
static class PartLoudness
{
    public static void Print(Score score)
    {
        var renderedParts = new List<(Part Part, Clip Clip)>();
        ScoreRenderer.Render(score, onPartRendered: (part, clip) => renderedParts.Add((part, clip)));
        for (var i = 0; i < score.Sections.Count; i++)
        {
            var (sectionName, firstBar) = score.Sections[i];
            var start = Clip.CountSamples(firstBar * score.BeatsPerBar * 60 / score.Tempo);
            var end = i + 1 < score.Sections.Count
                ? Clip.CountSamples(score.Sections[i + 1].FirstBar * score.BeatsPerBar * 60 / score.Tempo)
                : renderedParts[0].Clip.Length;
            // The powers of several sounds can be added, but not their decibels.
            var powers = renderedParts.ConvertAll(part =>
                Math.Pow(10, Loudness.GetAverage(part.Clip.CopyRange(start, end - start)) / 10));
            foreach (var layer in score.Parts.Select(part => part.Layer).Distinct())
            {
                // The second layer is always heard together with the first one.
                var audibleParts = Enumerable.Range(0, renderedParts.Count)
                    .Where(index => renderedParts[index].Part.Layer == layer || layer != score.Parts[0].Layer)
                    .ToList();
                var totalPower = audibleParts.Sum(index => powers[index]);
                var descriptions = audibleParts.Select(index => (renderedParts[index].Part.Name,
                    RelativeLoudness: 10 * Math.Log10(powers[index] / (totalPower - powers[index]))))
                    .Where(part => part.RelativeLoudness > -25).OrderByDescending(part => part.RelativeLoudness)
                    .Select(part => FormattableString.Invariant($"{part.Name} {part.RelativeLoudness:F0}"));
                var partList = string.Join("  ", descriptions);
                Console.WriteLine(FormattableString.Invariant(
                    $"  {sectionName,-11}{layer,-6}{10 * Math.Log10(totalPower),6:F1}  {partList}"));
            }
        }
    }
}
