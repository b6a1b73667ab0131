using Korvu.Game.Cards.Faces;
using SkiaSharp;
using LogLevel = Korvu.Engine.Diagnostics.LogLevel;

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
                {
                    var face = CardRenderer.CreateCardFace(card.id);
                    HandFace.Paint(canvas, face);
                    new ShortFace(face).Paint(canvas);
                    new ShortFace(face) { IsPartlyCovered = true }.Paint(canvas);
                }
            }
        }
        finally
        {
            Log.Written -= Hear;
            LocManager.SetLanguage(LocLanguages.English);
        }
        Assert.True(complaints.Count == 0, string.Join("\n", complaints));
    }

    [Fact]
    public void A_card_in_a_match_shows_the_keywords_and_the_text_that_it_still_has()
    {
        using var table = new CardTable();
        var card = new RuntimeCard(new Spectator()) { cardId = new CardID(12, false) };
        foreach (var keyword in new[] { CardPassivesEnum.Sleep, CardPassivesEnum.Tough, CardPassivesEnum.Block,
            CardPassivesEnum.Stun })
            card.AddKeyword((int)keyword, 0, manuelUpdate: true, delay: 0);

        Assert.NotEmpty(CardRenderer.CreateCardFace(card.cardId).Description);
        var face = CardRenderer.CreateCardFace(card.cardId, runtimeCard: card);
        Assert.Empty(face.Description);
        Assert.Equal([CardPassivesEnum.Tough, CardPassivesEnum.Block], face.Keywords.Select(keyword => keyword.Kind));
    }
}
