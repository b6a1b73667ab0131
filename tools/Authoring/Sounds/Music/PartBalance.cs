using Korvu.Authoring.Sounds.Signal;

namespace Korvu.Authoring.Sounds.Music;

/// <summary>
/// Prints how loud each part of a section is, compared with all other parts. Composers can use this if they cannot
/// listen to the piece.
/// </summary>
static class PartBalance
{
    public static void Print(Score score)
    {
        var renderedParts = new List<(Part Part, Clip Clip)>();
        ScoreRenderer.Render(score, listen: (part, clip) => renderedParts.Add((part, clip)));
        for (var i = 0; i < score.Sections.Count; i++)
        {
            var (name, bar) = score.Sections[i];
            var start = Clip.CountSamples(bar * score.Beats * 60 / score.Tempo);
            var end = i + 1 < score.Sections.Count
                ? Clip.CountSamples(score.Sections[i + 1].Bar * score.Beats * 60 / score.Tempo)
                : renderedParts[0].Clip.Length;
            // The power of independent sounds can be added, unlike their loudness in decibels.
            var powers = renderedParts.ConvertAll(part =>
                Math.Pow(10, Loudness.GetIntegrated(part.Clip.Cut(start, end - start)) / 10));
            foreach (var layer in score.Parts.Select(part => part.Layer).Distinct())
            {
                // The game plays the second layer only together with the first one.
                var present = Enumerable.Range(0, renderedParts.Count)
                    .Where(p => renderedParts[p].Part.Layer == layer || layer != score.Parts[0].Layer).ToList();
                var all = present.Sum(p => powers[p]);
                var shares = present.Select(p => (renderedParts[p].Part.Name,
                    Share: 10 * Math.Log10(powers[p] / (all - powers[p]))))
                    .Where(part => part.Share > -25).OrderByDescending(part => part.Share)
                    .Select(part => FormattableString.Invariant($"{part.Name} {part.Share:F0}"));
                Console.WriteLine(FormattableString.Invariant(
                    $"  {name,-11}{layer,-6}{10 * Math.Log10(all),6:F1}  {string.Join("  ", shares)}"));
            }
        }
    }
}
