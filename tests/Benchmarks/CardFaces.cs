using System.Diagnostics;
using Korvu.Game.Cards.Faces;
using Korvu.Game.Developer.Showroom;

namespace Korvu.Benchmarks;

/// <summary>Paints the faces of 200 cards at the quality used for hands, and the figures that stand on them.</summary>
public sealed class CardFaces : IBenchmark
{
    public string Run()
    {
        using var world = new World();
        new SceneObject("Cards").Add<CardService>().InitEssentials();
        ContentPlayer.SignIn();
        var faces = CardService.instance.catalogCards.allCatalogDataList.Where((_, i) => i % 5 == 0).Take(200)
            .Select(card => CardRenderer.CreateCardFace(card.id)).ToList();

        var hand = Mean(faces, face => FacePainter.Paint(face, RenderType.Hand, CardQuality.Medium).Dispose());
        var board = Mean(faces, face => FacePainter.Paint(face, RenderType.Board, CardQuality.Medium).Dispose());
        var figure = Mean(faces, face =>
            FacePainter.PaintFigure(CardArt.GetSpriteName(face.CardId) ?? face.Figure, face.Look).Dispose());
        return $"a hand face takes {hand:F1} ms, a board face {board:F1} ms, its figure {figure:F1} ms";
    }

    /// <summary>
    /// Each card counts with the best of five runs, because other programs on the machine only make runs slower.
    /// </summary>
    static double Mean(List<CardFace> faces, Action<CardFace> paint) =>
        faces.Average(face => Enumerable.Range(0, 5).Min(_ =>
        {
            var start = Stopwatch.GetTimestamp();
            paint(face);
            return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }));
}
