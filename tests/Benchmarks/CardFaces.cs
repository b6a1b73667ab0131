using System.Diagnostics;
using Korvu.Cards;
using Korvu.Engine.Scenes;
using Korvu.Game.Backend;
using Korvu.Game.Battle.Presentation.Cards.Faces;
using Korvu.Game.Collection;
using Korvu.Records.Content;

namespace Korvu.Benchmarks;

/// <summary>Paints the faces of 200 cards in the quality that hands use, and the figures that stand on them.</summary>
public sealed class CardFaces : IBenchmark
{
    public string Run()
    {
        using var world = new World();
        new SceneObject("Cards").Add<CardService>().InitEssentials();
        var user = new User();
        user.UserContentTitleData.playfabCatalogCardDataList = GameTables.Shipped.CardCatalogue;
        ServerService.SignIn(user);
        var faces = CardService.instance.catalogCards.allCatalogDataList.Where((_, i) => i % 5 == 0).Take(200).Select(card => CardRenderer.Describe(card.id)).ToList();

        var first = Mean(faces, face => FacePainter.Paint(face, RenderType.Hand, CardQuality.Medium).Dispose());
        var again = Mean(faces, face => FacePainter.Paint(face, RenderType.Hand, CardQuality.Medium).Dispose());
        var board = Mean(faces, face => FacePainter.Paint(face, RenderType.Board, CardQuality.Medium).Dispose());
        var figure = Mean(faces, face => FacePainter.PaintFigure(face.Figure, face.Look).Dispose());
        return $"a hand face takes {again:F1} ms, the first time {first:F1} ms; a board face {board:F1} ms, a figure {figure:F1} ms";
    }

    /// <summary>Processor time, so that other work on the machine does not count.</summary>
    static double Mean(List<CardFace> faces, Action<CardFace> paint)
    {
        using var process = Process.GetCurrentProcess();
        var start = process.TotalProcessorTime;
        faces.ForEach(paint);
        process.Refresh();
        return (process.TotalProcessorTime - start).TotalMilliseconds / faces.Count;
    }
}
