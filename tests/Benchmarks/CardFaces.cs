/*
 * Compares three ways of painting the same cards: as a hand face, as a board face and as the
 * picture alone. The faces are created before any timing starts, so only painting is measured.
 * Each result is an average over the cards, taken from the fastest attempt of each card.
 */
using System.Diagnostics;
using Korvu.Game.Cards.Faces;
using Korvu.Game.Developer.Showroom;

namespace Korvu.Benchmarks;

/// <summary>Measures how long it takes to paint a card.</summary>
public sealed class CardFaces : IBenchmark
{
    public string Run()
    {
        using var world = new World();
        new SceneObject("Cards").Add<CardService>().InitEssentials();
        SimulatedPlayer.SignIn();
        // Takes the cards at 0, 5, 10 and so on, which spreads the sample over the catalogue; 200
        // faces need at least 996 cards. ToList creates them here and not during the first
        // measurement.
        var faces = CardService.instance.catalogCards.allCatalogDataList.Where((_, i) => i % 5 == 0).Take(200)
            .Select(card => CardRenderer.CreateCardFace(card.id)).ToList();

        // Each painted face is disposed of at once, so the times include the disposal.
        var handMs = MeasureMilliseconds(
            faces, face => FacePainter.Paint(face, RenderType.Hand, CardQuality.Medium).Dispose());
        var boardMs = MeasureMilliseconds(
            faces, face => FacePainter.Paint(face, RenderType.Board, CardQuality.Medium).Dispose());
        // A card without a sprite name of its own is painted with its icon.
        var figureMs = MeasureMilliseconds(faces, face =>
            FacePainter.PaintPicture(CardArt.GetSpriteName(face.CardId) ?? face.Icon, face.CardSetLook).Dispose());
        return $"a hand face takes {handMs:F1} ms, a board face {boardMs:F1} ms, its figure {figureMs:F1} ms";
    }

    // Only the fastest of five attempts counts, because other programs can slow down an attempt.
    static double MeasureMilliseconds(List<CardFace> faces, Action<CardFace> paint) =>
        faces.Average(face => Enumerable.Range(0, 5).Min(_ =>
        {
            var start = Stopwatch.GetTimestamp();
            paint(face);
            return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }));
}
