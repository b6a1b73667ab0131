namespace Korvu.Game.Tests.Cards;

public sealed class CardViewTests : IDisposable
{
    readonly CardFixture fixture = new();

    public void Dispose() => fixture.Dispose();

    [Fact]
    public void A_view_shows_the_last_requested_card_and_releases_the_others()
    {
        var view = CardTemplates.Hand(CardQuality.Low).Instantiate<CardRenderHand>();
        // Loads the artwork of the cards, which stays in memory. After that, only the faces of the cards add textures.
        foreach (var id in new[] { 11, 200, 311, 5 })
            fixture.Wait(view.RenderCard(new CardID(id, false)));
        view.Object.SetActive(false);
        var textureCount = CountTextures();
        view.Object.SetActive(true);
        RenderAll();

        Assert.Equal("1", view.costText.Text);
        Assert.True(view.front.IsActive);
        Assert.Equal(textureCount + 1, CountTextures());

        view.Object.SetActive(false);
        Assert.Equal(textureCount, CountTextures());

        void RenderAll() =>
            fixture.Wait(new[] { 11, 200, 311, 5 }.Select(id => view.RenderCard(new CardID(id, false))).ToList());
    }

    [Fact]
    public void Hiding_a_view_ends_the_rendering_of_its_card()
    {
        var view = CardTemplates.Menu().Instantiate<CardRenderUI>();
        var renderingTask = view.RenderCard(new CardID(9, true));
        Assert.True(view.CurrentlyRendering);
        view.Object.SetActive(false);
        Assert.False(view.CurrentlyRendering);
        fixture.Wait(renderingTask);
        Assert.False(view.CardRendered);

        view.Object.SetActive(true);
        fixture.Wait(view.RenderCard(new CardID(9, true)));
        Assert.True(view is { CardRendered: true, CurrentlyRendering: false });
    }

    [Fact]
    public void A_card_in_a_match_shows_its_current_state()
    {
        var card = new RuntimeCard(new TestMatchEnvironment()) { cardId = new CardID(12, false) };
        card.SetUp(card.definition.stats, card.definition.keywords);
        card.attack.baseValue = 9;
        card.life.baseValue = 7;
        var view = CardTemplates.Menu(fadeIn: false).Instantiate<CardRenderUI>();
        view.RuntimeRenderCard(card);
        fixture.PlayUntil(() => !view.CurrentlyRendering);

        Assert.Equal(["4", "9", "7"],
            new[] { view.costText, view.attackText, view.healthText }.Select(label => label!.TextMesh.Text));
        Assert.True(view.content.IsActive);
    }

    [Fact]
    public void A_card_that_fails_or_is_cancelled_does_not_stop_the_next_one()
    {
        var renderer = CardRenderer.Instance;
        var unknown = renderer.GenerateCard(new CardID(9999, false), RenderType.UI, default);
        var cancelled = renderer.GenerateCard(new CardID(9, false), RenderType.UI, new CancellationToken(true));
        var valid = renderer.GenerateCard(new CardID(9, false), RenderType.Board, default, OverrideFrame.Tough);
        fixture.Wait(valid);
        Assert.True(valid.IsCompletedSuccessfully);
        Assert.True(unknown.IsFaulted);
        Assert.True(cancelled.IsCanceled);
    }

    [Fact]
    public void Rendering_all_cards_again_replaces_only_visible_faces()
    {
        var view = CardTemplates.Hand(CardQuality.Low).Instantiate<CardRenderHand>();
        fixture.Wait(view.RenderCard(new CardID(9, false)));
        fixture.Wait(view.RenderCard(new CardID(10, false)));
        view.SetAttack(7, 0);
        view.EnableHighlight(true);
        var hiddenView = CardTemplates.Menu().Instantiate<CardRenderUI>();
        fixture.Wait(hiddenView.RenderCard(new CardID(9, false)));
        hiddenView.Object.SetActive(false);
        var oldFace = view.Picture.Face.Texture;

        fixture.Wait(CardRenderer.Instance.ReRenderAllCards());
        Assert.False(hiddenView.CurrentlyRendering);
        fixture.PlayUntil(() => view.Picture.Face.Texture != oldFace);
        Assert.Equal((10, "7", true), (view.cardId.id, view.attackText.Text, view.highlight.IsActive));
    }

    [Fact]
    public void A_card_that_appears_again_uses_the_new_language()
    {
        var id = new CardID(9, false);
        var card = ShortCard.AddTo(new SceneObject("Shelf"));
        card.Show(id);
        fixture.PlayUntil(() => card.IsShown);
        var englishFace = GetFace();
        card.Object.SetActive(false);
        LocManager.SetLanguage(LocLanguages.German);
        fixture.Wait(CardRenderer.Instance.ReRenderAllCards());
        card.Object.SetActive(true);
        card.Show(id);
        fixture.PlayUntil(() => card.IsShown);
        Assert.NotSame(englishFace, GetFace());

        Texture? GetFace() => card.Object.GetInChildren<RawImage>()!.Texture;
    }

    [Fact]
    public void Changes_of_Life_are_animated_but_not_the_first_value()
    {
        var view = CardTemplates.Board(CardQuality.Low).Instantiate<CardRenderBoard>();
        view.front.SetActive(true);
        view.SetLife(5, true, 0);
        Assert.False(view.statChangeController.damagedGroup.IsActive);

        view.SetLife(3, true, 0.5f);
        Assert.Equal("-2", view.statChangeController.damagedText.Text);
        var shownNumbers = new List<string>();
        for (var i = 0; i < 60; i++, fixture.World.RunFrame(1 / 60f))
            shownNumbers.Add(view.healthText.Text);
        Assert.Equal(["5", "4", "3"], shownNumbers.Distinct());

        // Two changes at the same moment are shown as one sum.
        view.SetLife(2, true, 0);
        view.SetLife(-3, true, 0);
        Assert.Equal("-6", view.statChangeController.damagedText.Text);
    }

    static int CountTextures() => Korvu.Engine.Rendering.Textures.Count;
}
