/*
 * Checks what CardRenderer puts on a card face and whether it can be painted without a complaint.
 * The first test paints the cards in each language and listens to the log, since that is where a
 * text that does not fit shows up. The others give the renderer a RuntimeCard and check that the
 * face follows the card's state in the match.
 */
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
        // This canvas discards what is drawn, but the painting code still runs and measures its
        // texts.
        using var canvas = new SKNoDrawCanvas(400, 560);
        // Painting a text that does not fit its card logs a warning.
        var loggedLines = new List<string>();
        // Collects lines of any level, so any other log output during the painting fails the test
        // too.
        void OnLogWritten(LogLevel level, string line) => loggedLines.Add(line);
        Log.MessageLogged += OnLogWritten;
        try
        {
            foreach (var language in Enum.GetValues<LocLanguages>())
            {
                // Set before the face is created, because the face takes its texts from the
                // current language.
                LocManager.SetLanguage(language);
                foreach (var card in fixture.Cards.catalogCards.allCatalogDataList.Where(card => !card.id.isGold))
                {
                    var face = CardRenderer.CreateCardFace(card.id);
                    DetailedFace.Paint(canvas, face);
                    new CompactFace(face).Paint(canvas);
                    new CompactFace(face) { IsPartlyCovered = true }.Paint(canvas);
                }
            }
        }
        finally
        {
            // The log event and the language are static and outlive the test, so they are restored
            // even after a failure.
            Log.MessageLogged -= OnLogWritten;
            LocManager.SetLanguage(LocLanguages.English);
        }
        Assert.True(loggedLines.Count == 0, string.Join("\n", loggedLines));
    }

    [Fact]
    public void A_card_that_has_lost_its_abilities_shows_no_description()
    {
        using var fixture = new CardFixture();
        var cardId = new CardID(12, _isGold: false);
        var cardWithoutAbilities = new RuntimeCard(new TestMatchEnvironment()) { cardId = cardId };

        // Shows that card 12 normally has a description. Otherwise the empty one below would prove
        // nothing.
        Assert.NotEmpty(CardRenderer.CreateCardFace(cardId).Description);
        Assert.Empty(CardRenderer.CreateCardFace(cardId, runtimeCard: cardWithoutAbilities).Description);
    }

    [Fact]
    public void A_card_in_a_match_shows_keywords_except_Sleep_and_Stun()
    {
        using var fixture = new CardFixture();
        var card = new RuntimeCard(new TestMatchEnvironment()) { cardId = new CardID(12, _isGold: false) };
        // The two hidden keywords stand first and last, so the filter has to work at both ends and
        // keep the order of the rest.
        foreach (var keyword in new[] { CardPassivesEnum.Sleep, CardPassivesEnum.Tough, CardPassivesEnum.Block,
            CardPassivesEnum.Stun })
            card.AddKeyword((int)keyword, duration: 0, manuelUpdate: true, delay: 0);

        var face = CardRenderer.CreateCardFace(card.cardId, runtimeCard: card);
        Assert.Equal([CardPassivesEnum.Tough, CardPassivesEnum.Block], face.Keywords.Select(keyword => keyword.Kind));
    }
}
