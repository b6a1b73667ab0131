/*
 * Renders the whole score once, keeps a separate clip of each part that has notes, and cuts these
 * clips at the section borders to measure them. For each section and layer, Print then writes one
 * line with the total loudness and the parts in falling order of their share. At least one part
 * must have notes, because the last section ends where the first clip does.
 */
using Korvu.Authoring.Sounds.Signal;

namespace Korvu.Authoring.Sounds.Music;

/// <summary>Prints how loud each part of a score is, compared with all others together.</summary>
static class PartBalance
{
    public static void Print(Score score)
    {
        var renderedParts = new List<(Part Part, Clip Clip)>();
        ScoreRenderer.Render(score, onPartRendered: (part, clip) => renderedParts.Add((part, clip)));
        for (var i = 0; i < score.Sections.Count; i++)
        {
            var (name, firstBar) = score.Sections[i];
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
                    .Where(p => renderedParts[p].Part.Layer == layer || layer != score.Parts[0].Layer).ToList();
                var totalPower = audibleParts.Sum(p => powers[p]);
                // Each part is set against the rest, so its own power is first taken out of the
                // total: powers of 0.01 and 0.005 give about +3 and -3 dB. A part that plays alone
                // is divided by zero, which gives infinity and keeps it in the list.
                var descriptions = audibleParts.Select(p => (renderedParts[p].Part.Name,
                    RelativeLoudness: 10 * Math.Log10(powers[p] / (totalPower - powers[p]))))
                    .Where(part => part.RelativeLoudness > -25).OrderByDescending(part => part.RelativeLoudness)
                    .Select(part => FormattableString.Invariant($"{part.Name} {part.RelativeLoudness:F0}"));
                Console.WriteLine(FormattableString.Invariant(
                    $"  {name,-11}{layer,-6}{10 * Math.Log10(totalPower),6:F1}  {string.Join("  ", descriptions)}"));
            }
        }
    }
}
