namespace Korvu.Game.Tests.Cards;

public sealed class CardViewTests : IDisposable
{
    readonly CardTable table = new();

    public void Dispose() => table.Dispose();

    [Fact]
    public void The_last_of_several_requests_is_shown_and_no_face_is_lost()
    {
        var view = CardViews.Hand(CardQuality.Low).Instantiate<CardRenderHand>();
        // Card faces are cached for the next view. Each is requested alone, because an overtaken request may finish
        // later.
        foreach (var id in new[] { 11, 200, 311, 5 })
            table.Wait(view.RenderCard(new CardID(id, false)));
        view.Object.SetActive(false);
        var before = Faces();
        view.Object.SetActive(true);
        AskForAll();

        Assert.Equal("1", view.costText.Text);
        Assert.True(view.front.IsActive);
        Assert.Equal(before + 1, Faces());

        view.Object.SetActive(false);
        Assert.Equal(before, Faces());

        void AskForAll() =>
            table.Wait(new[] { 11, 200, 311, 5 }.Select(id => view.RenderCard(new CardID(id, false))).ToList());
    }

    [Fact]
    public void A_view_that_is_removed_while_it_loads_holds_up_no_caller()
    {
        var view = CardViews.Menu().Instantiate<CardRenderUI>();
        var rendered = view.RenderCard(new CardID(9, true));
        Assert.True(view.CurrentlyRendering);
        view.Object.SetActive(false);
        Assert.False(view.CurrentlyRendering);
        table.Wait(rendered);
        Assert.False(view.CardRendered);

        view.Object.SetActive(true);
        table.Wait(view.RenderCard(new CardID(9, true)));
        Assert.True(view is { CardRendered: true, CurrentlyRendering: false });
    }

    [Fact]
    public void A_card_in_a_match_shows_its_current_state()
    {
        var card = new RuntimeCard(new Spectator()) { cardId = new CardID(12, false) };
        card.SetUp(card.definition.stats, card.definition.keywords);
        card.attack.baseValue = 9;
        card.life.baseValue = 7;
        var view = CardViews.Menu(fadeIn: false).Instantiate<CardRenderUI>();
        view.RuntimeRenderCard(card);
        table.PlayUntil(() => !view.CurrentlyRendering);

        Assert.Equal(["4", "9", "7"],
            new[] { view.costText, view.attackText, view.healthText }.Select(label => label!.TextMesh.Text));
        Assert.True(view.content.IsActive);
    }

    [Fact]
    public void A_card_that_does_not_exist_does_not_delay_the_others()
    {
        var studio = CardRenderer.Instance;
        var unknown = studio.GenerateCard(new CardID(9999, false), RenderType.UI, default);
        var cancelled = studio.GenerateCard(new CardID(9, false), RenderType.UI, new CancellationToken(true));
        var known = studio.GenerateCard(new CardID(9, false), RenderType.Board, default, OverrideFrame.Tough);
        table.Wait(known);
        Assert.True(known.IsCompletedSuccessfully);
        Assert.True(unknown.IsFaulted);
        Assert.True(cancelled.IsCanceled);
    }

    [Fact]
    public void A_new_language_changes_only_the_visible_faces()
    {
        var view = CardViews.Hand(CardQuality.Low).Instantiate<CardRenderHand>();
        table.Wait(view.RenderCard(new CardID(9, false)));
        table.Wait(view.RenderCard(new CardID(10, false)));
        view.SetAttack(7, 0);
        view.EnableHighlight(true);
        var hidden = CardViews.Menu().Instantiate<CardRenderUI>();
        table.Wait(hidden.RenderCard(new CardID(9, false)));
        hidden.Object.SetActive(false);
        var before = view.Picture.Face.Texture;

        table.Wait(CardRenderer.Instance.ReRenderAllCards());
        Assert.False(hidden.CurrentlyRendering);
        table.PlayUntil(() => view.Picture.Face.Texture != before);
        Assert.Equal((10, "7", true), (view.cardId.id, view.attackText.Text, view.highlight.IsActive));
    }

    [Fact]
    public void A_hidden_card_appears_in_the_new_language()
    {
        var id = new CardID(9, false);
        var card = ShortCard.AddTo(new SceneObject("Shelf"));
        card.Show(id);
        table.PlayUntil(() => card.IsShown);
        var english = Face();
        card.Object.SetActive(false);
        LocManager.SetLanguage(LocLanguages.German);
        table.Wait(CardRenderer.Instance.ReRenderAllCards());
        card.Object.SetActive(true);
        card.Show(id);
        table.PlayUntil(() => card.IsShown);
        Assert.NotSame(english, Face());

        Texture? Face() => card.Object.GetInChildren<RawImage>()!.Texture;
    }

    [Fact]
    public void Life_counts_down_and_pops_up_but_not_when_it_is_first_shown()
    {
        var view = CardViews.Board(CardQuality.Low).Instantiate<CardRenderBoard>();
        view.front.SetActive(true);
        view.SetLife(5, true, 0);
        Assert.False(view.statChangeController.damagedGroup.IsActive);

        view.SetLife(3, true, 0.5f);
        Assert.Equal("-2", view.statChangeController.damagedText.Text);
        var seen = new List<string>();
        for (var i = 0; i < 60; i++, table.World.Step(1 / 60f))
            seen.Add(view.healthText.Text);
        Assert.Equal(["5", "4", "3"], seen.Distinct());

        // Damage from an attack and from the abilities that it triggers arrives together. One number shows the sum.
        view.SetLife(2, true, 0);
        view.SetLife(-3, true, 0);
        Assert.Equal("-6", view.statChangeController.damagedText.Text);
    }

    static int Faces() => Korvu.Engine.Rendering.Textures.Count;
}
