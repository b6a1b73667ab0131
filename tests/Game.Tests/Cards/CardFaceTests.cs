using Korvu.Game.Cards.Faces;
using SkiaSharp;
using LogLevel = Korvu.Engine.Diagnostics.LogLevel;

namespace Korvu.Game.Tests.Cards;

public sealed class CardFaceTests
{
    [Fact]
    public void Every_text_fits_its_card_in_every_language()
    {
        using var fixture = new CardFixture();
        using var canvas = new SKNoDrawCanvas(400, 560);
        // A text that does not fit its card causes a warning.
        var warnings = new List<string>();
        void OnLogWritten(LogLevel level, string line) => warnings.Add(line);
        Log.MessageLogged += OnLogWritten;
        try
        {
            foreach (var language in Enum.GetValues<LocLanguages>())
            {
                LocManager.SetLanguage(language);
                foreach (var card in fixture.Cards.catalogCards.allCatalogDataList.Where(card => !card.id.isGold))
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
            Log.MessageLogged -= OnLogWritten;
            LocManager.SetLanguage(LocLanguages.English);
        }
        Assert.True(warnings.Count == 0, string.Join("\n", warnings));
    }

    [Fact]
    public void A_card_that_has_lost_its_abilities_shows_no_description()
    {
        using var fixture = new CardFixture();
        var card = new RuntimeCard(new TestMatchEnvironment()) { cardId = new CardID(12, false) };

        Assert.NotEmpty(CardRenderer.CreateCardFace(card.cardId).Description);
        Assert.Empty(CardRenderer.CreateCardFace(card.cardId, runtimeCard: card).Description);
    }

    [Fact]
    public void A_card_in_a_match_shows_its_keywords_but_not_its_states()
    {
        using var fixture = new CardFixture();
        var card = new RuntimeCard(new TestMatchEnvironment()) { cardId = new CardID(12, false) };
        foreach (var keyword in new[] { CardPassivesEnum.Sleep, CardPassivesEnum.Tough, CardPassivesEnum.Block,
            CardPassivesEnum.Stun })
            card.AddKeyword((int)keyword, 0, manuelUpdate: true, delay: 0);

        var face = CardRenderer.CreateCardFace(card.cardId, runtimeCard: card);
        Assert.Equal([CardPassivesEnum.Tough, CardPassivesEnum.Block], face.Keywords.Select(keyword => keyword.Kind));
    }
}
