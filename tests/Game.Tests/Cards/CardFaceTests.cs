using Korvu.Cards;
using Korvu.Engine.Diagnostics;
using Korvu.Game.Battle.Presentation.Cards.Faces;
using Korvu.Game.Collection;
using Korvu.Records.Texts;
using SkiaSharp;

namespace Korvu.Game.Tests.Cards;

public sealed class CardFaceTests
{
    [Fact]
    public void Every_text_fits_its_card_in_every_language()
    {
        using var table = new CardTable();
        using var canvas = new SKNoDrawCanvas(400, 560);
        var complaints = new List<string>();
        void Hear(LogLevel level, string line) => complaints.Add(line);
        Log.Written += Hear;
        try
        {
            foreach (var language in Enum.GetValues<LocLanguages>())
            {
                LocManager.SetLanguage(language);
                foreach (var card in table.Cards.catalogCards.allCatalogDataList.Where(card => !card.id.isGold))
                    HandFace.Paint(canvas, CardRenderer.Describe(card.id));
            }
        }
        finally
        {
            Log.Written -= Hear;
            LocManager.SetLanguage(LocLanguages.English);
        }
        Assert.Empty(complaints);
    }
}
