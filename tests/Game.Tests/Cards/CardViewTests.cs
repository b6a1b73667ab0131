/*
 * Follows card views through their life: a face is requested, painted, replaced, dropped when the
 * view is hidden and painted again later. The tests act on views made from CardTemplates, on a
 * CompactCard, or directly on CardRenderer.Instance, and then look at texts, flags, tasks and
 * textures. The fixture field is created anew for each test, because xUnit makes one instance per
 * test, and its Wait, PlayUntil and World.RunFrame let time pass. Without one of these calls a
 * started rendering is not expected to finish.
 */
namespace Korvu.Game.Tests.Cards;

public sealed class CardViewTests : IDisposable
{
    readonly CardFixture fixture = new();

    public void Dispose() => fixture.Dispose();

    [Fact]
    public void A_view_keeps_only_the_face_that_it_shows()
    {
        var view = CardTemplates.Hand(CardQuality.Low).Instantiate<CardRenderHand>();
        int[] cardIds = [11, 200, 311, 5];
        // Belongs to card 5, which is requested last. It shows that the newest request wins,
        // whatever order the paintings finish in.
        const string lastCardCost = "1";
        // The portraits stay in memory, so they are loaded before the textures are counted.
        foreach (var id in cardIds)
            fixture.Wait(view.RenderCard(new CardID(id, _isGold: false)));
        view.Object.SetActive(false);
        // Taken while the view is hidden and the portraits are loaded, so a later difference can
        // only come from faces.
        var textureCountWithoutFace = CountTextures();
        view.Object.SetActive(true);
        RenderAllAtOnce();

        Assert.Equal(lastCardCost, view.costText.Text);
        Assert.True(view.front.IsActive);
        Assert.Equal(textureCountWithoutFace + 1, CountTextures());

        view.Object.SetActive(false);
        // Hiding must release the face again, which brings the count back to the baseline.
        Assert.Equal(textureCountWithoutFace, CountTextures());

        // The list is complete before Wait is called, so the requests overlap instead of following
        // one another.
        void RenderAllAtOnce() =>
            fixture.Wait(cardIds.Select(id => view.RenderCard(new CardID(id, _isGold: false))).ToList());
    }

    [Fact]
    public void Hiding_a_view_cancels_its_rendering_but_not_later_ones()
    {
        var view = CardTemplates.Menu().Instantiate<CardRenderUI>();
        var renderingTask = view.RenderCard(new CardID(9, _isGold: true));
        Assert.True(view.CurrentlyRendering);
        view.Object.SetActive(false);
        // The flag has to drop at once, without a frame in between.
        Assert.False(view.CurrentlyRendering);
        fixture.Wait(renderingTask);
        Assert.False(view.CardRendered);

        view.Object.SetActive(true);
        // The same view is asked for the same card again, which shows that the cancellation ended
        // with the first request.
        fixture.Wait(view.RenderCard(new CardID(9, _isGold: true)));
        Assert.True(view is { CardRendered: true, CurrentlyRendering: false });
    }

    [Fact]
    public void A_card_of_a_match_shows_its_current_attack_and_life()
    {
        // The id is set in the initializer, before definition is read for the arguments of SetUp.
        var card = new RuntimeCard(new TestMatchEnvironment()) { cardId = new CardID(12, _isGold: false) };
        card.SetUp(card.definition.stats, card.definition.keywords);
        card.attack.baseValue = 9;
        card.life.baseValue = 7;
        var view = CardTemplates.Menu(fadeIn: false).Instantiate<CardRenderUI>();
        view.RuntimeRenderCard(card);
        fixture.PlayUntil(() => !view.CurrentlyRendering);

        // Card 12 has a cost of 4 in its definition. Attack and life must come from the card of
        // the match, not from the definition.
        Assert.Equal(["4", "9", "7"],
            new[] { view.costText, view.attackText, view.healthText }.Select(label => label!.TextMesh.Text));
        Assert.True(view.content.IsActive);
    }

    [Fact]
    public void A_card_is_painted_even_if_earlier_requests_failed_or_were_cancelled()
    {
        var renderer = CardRenderer.Instance;
        var (unknownCard, knownCard) = (new CardID(9999, _isGold: false), new CardID(9, _isGold: false));
        var failedTask = renderer.GenerateCard(unknownCard, RenderType.UI, CancellationToken.None);
        // The token is cancelled before the call, so this request is dead from the start.
        var cancelledTask = renderer.GenerateCard(knownCard, RenderType.UI, new CancellationToken(canceled: true));
        // Any other kind of picture would do as well.
        var lastTask = renderer.GenerateCard(knownCard, RenderType.Board, CancellationToken.None, OverrideFrame.Tough);
        fixture.Wait(lastTask);
        Assert.True(lastTask.IsCompletedSuccessfully);
        // No wait covers this task or the cancelled one: both must have ended by the time the last
        // one completes.
        Assert.True(failedTask.IsFaulted);
        Assert.True(cancelledTask.IsCanceled);
    }

    [Fact]
    public void Rendering_all_cards_again_replaces_only_visible_faces_and_keeps_attack_and_highlight()
    {
        var view = CardTemplates.Hand(CardQuality.Low).Instantiate<CardRenderHand>();
        fixture.Wait(view.RenderCard(new CardID(9, _isGold: false)));
        fixture.Wait(view.RenderCard(new CardID(10, _isGold: false)));
        // Neither the attack nor the highlight is part of the new request, so both must outlive
        // the change of the face.
        view.SetAttack(7, lerpTime: 0);
        view.EnableHighlight(true);
        var hiddenView = CardTemplates.Menu().Instantiate<CardRenderUI>();
        fixture.Wait(hiddenView.RenderCard(new CardID(9, _isGold: false)));
        hiddenView.Object.SetActive(false);
        var oldFace = view.Picture.Face.Texture;

        fixture.Wait(CardRenderer.Instance.ReRenderAllCards());
        // The hidden view must not have started to render, even though it showed a card before.
        Assert.False(hiddenView.CurrentlyRendering);
        fixture.PlayUntil(() => view.Picture.Face.Texture != oldFace);
        Assert.Equal((10, "7", true), (view.cardId.id, view.attackText.Text, view.highlight.IsActive));
    }

    [Fact]
    public void A_card_that_was_hidden_when_the_language_changed_appears_in_the_new_language()
    {
        var id = new CardID(9, _isGold: false);
        var card = CompactCard.AddTo(new SceneObject("Shelf"));
        card.Show(id);
        fixture.PlayUntil(() => card.IsShown);
        var englishFace = GetFace();
        card.Object.SetActive(false);
        LocManager.SetLanguage(LocLanguages.German);
        fixture.Wait(CardRenderer.Instance.ReRenderAllCards());
        card.Object.SetActive(true);
        card.Show(id);
        fixture.PlayUntil(() => card.IsShown);
        // Compares references, so handing out the English texture again for the same id would fail
        // here.
        Assert.NotSame(englishFace, GetFace());

        Texture? GetFace() => card.Object.GetInChildren<RawImage>()!.Texture;
    }

    [Fact]
    public void The_first_Life_is_shown_without_animation_but_later_changes_are_animated_and_added_up()
    {
        var view = CardTemplates.Board(CardQuality.Low).Instantiate<CardRenderBoard>();
        view.front.SetActive(true);
        view.SetLife(5, displayStatChange: true, lerpTime: 0);
        Assert.False(view.statChangeController.damagedGroup.IsActive);

        // Going from 5 to 3 shows -2 at once, while the life text counts down over half a second.
        view.SetLife(3, displayStatChange: true, lerpTime: 0.5f);
        Assert.Equal("-2", view.statChangeController.damagedText.Text);
        var shownNumbers = new List<string>();
        for (var i = 0; i < 60; i++, fixture.World.RunFrame(1 / 60f))
            shownNumbers.Add(view.healthText.Text);
        // Distinct keeps the order of first appearance, so this proves that the text went through
        // 4 and did not jump or turn back.
        Assert.Equal(["5", "4", "3"], shownNumbers.Distinct());

        // Two changes at the same moment are shown as one sum.
        view.SetLife(2, displayStatChange: true, lerpTime: 0);
        view.SetLife(-3, displayStatChange: true, lerpTime: 0);
        Assert.Equal("-6", view.statChangeController.damagedText.Text);
    }

    /// <summary>
    /// Counts textures of the whole engine, not of one view, so only differences between two calls
    /// mean anything.
    /// </summary>
    static int CountTextures() => Korvu.Engine.Rendering.Textures.Count;
}
