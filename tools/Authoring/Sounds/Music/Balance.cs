/*
 * Renders the score once through Band, keeps the clip of each part that has notes, and cuts these
 * clips at the section borders. For each section and layer it prints the total loudness and how
 * far each part stands out from the rest.
 */
using Korvu.Authoring.Sounds.Signal;

namespace Korvu.Authoring.Sounds.Music;

/// <summary>Prints for each section how loud its parts are, for composers who cannot listen to the piece.</summary>
static class Balance
{
    public static void Print(Score score)
    {
        var heard = new List<(Part Part, Clip Clip)>();
        Band.Play(score, listen: (part, clip) => heard.Add((part, clip)));
        for (var i = 0; i < score.Sections.Count; i++)
        {
            var (name, bar) = score.Sections[i];
            // Converts bars to samples: at 4 beats per bar and tempo 120, bar 8 starts at 16 s.
            var start = Clip.Samples(bar * score.Beats * 60 / score.Tempo);
            var end = i + 1 < score.Sections.Count
                ? Clip.Samples(score.Sections[i + 1].Bar * score.Beats * 60 / score.Tempo)
                : heard[0].Clip.Length;
            // Adds up powers, as is right for independent sounds.
            var powers = heard.ConvertAll(part =>
                Math.Pow(10, Loudness.Integrated(part.Clip.Cut(start, end - start)) / 10));
            foreach (var layer in score.Parts.Select(part => part.Layer).Distinct())
            {
                // The second layer never plays without the first.
                var present = Enumerable.Range(0, heard.Count)
                    .Where(p => heard[p].Part.Layer == layer || layer != score.Parts[0].Layer).ToList();
                // Relies on powers and heard having the same order.
                var all = present.Sum(p => powers[p]);
                // Compares a part with all others together, in decibels: half of the power gives
                // 0, a tenth about -10. Parts at -25 or below are left out.
                var shares = present.Select(p => (heard[p].Part.Name,
                    Share: 10 * Math.Log10(powers[p] / (all - powers[p]))))
                    .Where(part => part.Share > -25).OrderByDescending(part => part.Share)
                    .Select(part => FormattableString.Invariant($"{part.Name} {part.Share:F0}"));
                Console.WriteLine(FormattableString.Invariant(
                    $"  {name,-11}{layer,-6}{10 * Math.Log10(all),6:F1}  {string.Join("  ", shares)}"));
            }
        }
    }
}
