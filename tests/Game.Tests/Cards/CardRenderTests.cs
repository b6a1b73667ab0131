/*
 * Checks how card views and the shared CardRenderer handle repeated, cancelled, failed and renewed
 * rendering, and how attack and life are shown. xUnit creates a new instance of the class for each
 * test, so every test starts with its own CardFixture and disposes it afterwards.
 * CardRenderer.Instance, LocManager and the engine's texture count are static, however, so they
 * are reached without the fixture. Rendering moves on only while the fixture runs: tests either
 * pass a task to Wait or poll a condition with PlayUntil.
 */
namespace Korvu.Game.Tests.Cards;

public sealed class CardRenderTests : IDisposable
{
    readonly CardFixture fixture = new();

    public void Dispose() => fixture.Dispose();

    [Fact]
    public void A_card_keeps_only_the_texture_that_it_shows()
    {
        var cardRender = CardTemplates.Hand(CardQuality.Low).Instantiate<CardRenderHand>();
        int[] cardIds = [11, 200, 311, 5];
        // This is the cost of card 5, the last of cardIds, and has to change together with that
        // list.
        const string lastCardCost = "1";
        // The portraits stay in memory, so they are loaded before the textures are counted.
        foreach (var id in cardIds)
            fixture.Wait(cardRender.RenderCard(new CardID(id, _isGold: false)));
        // A hidden card gives up its texture, so the count taken now is the baseline without it.
        cardRender.Object.SetActive(false);
        var textureCountWhileHidden = CountTextures();
        cardRender.Object.SetActive(true);
        RenderAllAtOnce();

        Assert.Equal(lastCardCost, cardRender.costText.Text);
        Assert.True(cardRender.front.IsActive);
        // Four requests ran at once, but only one texture may be added: those of the three
        // outdated requests must not remain.
        Assert.Equal(textureCountWhileHidden + 1, CountTextures());

        cardRender.Object.SetActive(false);
        Assert.Equal(textureCountWhileHidden, CountTextures());

        // ToList starts the four requests before Wait sees the first task. A lazy sequence would
        // leave it to Wait when each one starts.
        void RenderAllAtOnce() =>
            fixture.Wait(cardIds.Select(id => cardRender.RenderCard(new CardID(id, _isGold: false))).ToList());
    }

    [Fact]
    public void Hiding_a_card_cancels_its_rendering_but_not_later_ones()
    {
        var cardRender = CardTemplates.MenuCard().Instantiate<CardRenderUI>();
        var renderingTask = cardRender.RenderCard(new CardID(9, _isGold: true));
        Assert.True(cardRender.CurrentlyRendering);
        cardRender.Object.SetActive(false);
        Assert.False(cardRender.CurrentlyRendering);
        // The abandoned task has to end before CardRendered is checked, otherwise a late result
        // could still arrive unnoticed.
        fixture.Wait(renderingTask);
        Assert.False(cardRender.CardRendered);

        cardRender.Object.SetActive(true);
        fixture.Wait(cardRender.RenderCard(new CardID(9, _isGold: true)));
        Assert.True(cardRender is { CardRendered: true, CurrentlyRendering: false });
    }

    [Fact]
    public void A_card_of_a_match_shows_its_current_attack_and_life()
    {
        var card = new RuntimeCard(new TestMatchEnvironment()) { cardId = new CardID(12, _isGold: false) };
        card.SetUp(card.definition.stats, card.definition.keywords);
        // Set after SetUp, so that the current values differ from the stats that the definition
        // supplied.
        card.attack.baseValue = 9;
        card.life.baseValue = 7;
        var cardRender = CardTemplates.MenuCard(fadeIn: false).Instantiate<CardRenderUI>();
        cardRender.RuntimeRenderCard(card);
        // RuntimeRenderCard is not waited for through a task here, so the test polls the flag
        // instead.
        fixture.PlayUntil(() => !cardRender.CurrentlyRendering);

        // The cost of 4 comes from the definition of card 12, while 9 and 7 are the values set
        // above.
        Assert.Equal(["4", "9", "7"],
            new[] { cardRender.costText, cardRender.attackText, cardRender.healthText }
                .Select(label => label!.TextMesh.Text));
        Assert.True(cardRender.content.IsActive);
    }

    [Fact]
    public void A_card_is_painted_even_if_earlier_requests_failed_or_were_cancelled()
    {
        var renderer = CardRenderer.Instance;
        var (unknownCard, knownCard) = (new CardID(9999, _isGold: false), new CardID(9, _isGold: false));
        var failedTask = renderer.GenerateCard(unknownCard, RenderType.UI, CancellationToken.None);
        var cancelledTask = renderer.GenerateCard(knownCard, RenderType.UI, new CancellationToken(canceled: true));
        var lastTask = renderer.GenerateCard(knownCard, RenderType.Board, CancellationToken.None, OverrideFrame.Tough);
        // Only the last task is waited for. The checks below therefore also require that the two
        // earlier requests have ended by then, because a pending task is neither faulted nor
        // cancelled.
        fixture.Wait(lastTask);
        Assert.True(lastTask.IsCompletedSuccessfully);
        Assert.True(failedTask.IsFaulted);
        Assert.True(cancelledTask.IsCanceled);
    }

    [Fact]
    public void Rendering_all_cards_again_replaces_only_visible_textures_and_keeps_attack_and_highlight()
    {
        var cardRender = CardTemplates.Hand(CardQuality.Low).Instantiate<CardRenderHand>();
        fixture.Wait(cardRender.RenderCard(new CardID(9, _isGold: false)));
        // The second card replaces the first, so rendering again must bring back card 10 and not
        // card 9.
        fixture.Wait(cardRender.RenderCard(new CardID(10, _isGold: false)));
        cardRender.SetAttack(7, lerpTime: 0);
        cardRender.EnableHighlight(true);
        var hiddenCardRender = CardTemplates.MenuCard().Instantiate<CardRenderUI>();
        fixture.Wait(hiddenCardRender.RenderCard(new CardID(9, _isGold: false)));
        hiddenCardRender.Object.SetActive(false);
        var oldTexture = cardRender.images.Face.Texture;

        fixture.Wait(CardRenderer.Instance.ReRenderAllCards());
        Assert.False(hiddenCardRender.CurrentlyRendering);
        // The new texture may arrive after the task of ReRenderAllCards has ended, so the test
        // keeps playing until it is there.
        fixture.PlayUntil(() => cardRender.images.Face.Texture != oldTexture);
        Assert.Equal((10, "7", true),
            (cardRender.cardId.id, cardRender.attackText.Text, cardRender.highlight.IsActive));
    }

    [Fact]
    public void A_card_that_was_hidden_when_the_language_changed_appears_in_the_new_language()
    {
        var id = new CardID(9, _isGold: false);
        var card = CompactCard.AddTo(new SceneObject("Shelf"));
        card.Show(id);
        fixture.PlayUntil(() => card.IsShown);
        var englishTexture = GetTexture();
        // The card is hidden before the language changes, so it must notice the change when it is
        // shown again with the same id.
        card.Object.SetActive(false);
        LocManager.SetLanguage(LocLanguages.German);
        fixture.Wait(CardRenderer.Instance.ReRenderAllCards());
        card.Object.SetActive(true);
        card.Show(id);
        fixture.PlayUntil(() => card.IsShown);
        Assert.NotSame(englishTexture, GetTexture());

        Texture? GetTexture() => card.Object.GetInChildren<RawImage>()!.Texture;
    }

    [Fact]
    public void The_first_value_of_Life_is_shown_without_animation_but_later_changes_are_animated_and_added_up()
    {
        var cardRender = CardTemplates.Board(CardQuality.Low).Instantiate<CardRenderBoard>();
        // No card is rendered in this test, so the front is switched on by hand.
        cardRender.front.SetActive(true);
        cardRender.SetLife(5, displayStatChange: true, lerpTime: 0);
        Assert.False(cardRender.statChangeController.damagedGroup.IsActive);

        cardRender.SetLife(3, displayStatChange: true, lerpTime: 0.5f);
        Assert.Equal("-2", cardRender.statChangeController.damagedText.Text);
        var shownNumbers = new List<string>();
        // The text is read before the frame runs, so the first entry is the value before any
        // animation. Sixty frames last one second, twice the lerpTime, which leaves time to reach
        // 3.
        for (var i = 0; i < 60; i++, fixture.World.RunFrame(1 / 60f))
            shownNumbers.Add(cardRender.healthText.Text);
        Assert.Equal(["5", "4", "3"], shownNumbers.Distinct());

        // Two losses at the same moment are shown as one number.
        cardRender.SetLife(2, displayStatChange: true, lerpTime: 0);
        // The steps are 3 to 2 and 2 to -3, so -1 and -5 add up to -6. The earlier loss of 2 is no
        // longer part of the sum.
        cardRender.SetLife(-3, displayStatChange: true, lerpTime: 0);
        Assert.Equal("-6", cardRender.statChangeController.damagedText.Text);
    }

    static int CountTextures() => Korvu.Engine.Rendering.Textures.Count;
}
