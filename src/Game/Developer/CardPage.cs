using Korvu.Engine.Text;
using Korvu.Engine.Windows;
using Korvu.Game.Battle.Match;
using SkiaSharp;

namespace Korvu.Game.Developer;

/// <summary>
/// A page of cards that can be saved as a picture. Positions are in pixels from the upper left corner.
/// </summary>
sealed class CardPage
{
    /// <summary>Far away from all other objects in the scene.</summary>
    static readonly Vector3 PagePosition = new(0, 5000, 0);

    readonly MatchEnvironment environment = new();
    readonly Canvas canvas;
    readonly Camera camera;

    public CardPage(SceneObject parent, int width, int height)
    {
        Picture = new RenderTexture("Card Page", width, height);
        camera = new SceneObject("Camera", parent) { LocalPosition = PagePosition - Vector3.UnitZ }.Add<Camera>();
        camera.Enabled = false;
        (camera.Target, camera.IsOrthographic, camera.OrthographicSize) = (Picture, true, height / 2f);
        (camera.TopColor, camera.BottomColor) = (Color.Parse("#8FC6DC"), Color.Parse("#5F9FC0"));
        canvas = new SceneObject("Page", parent) { LocalPosition = PagePosition }
            .Add<Canvas>(canvas => canvas.Mode = CanvasMode.World);
        canvas.RectTransform.SizeDelta = new(width, height);
    }

    public RenderTexture Picture { get; }

    public void Clear()
    {
        while (canvas.Object.Children.Count > 0)
            canvas.Object.Children[0].DestroyNow();
    }

    public void AddText(string text, float size, SKPoint center)
    {
        var label = new SceneObject("Label", canvas.Object).Add<PlainText>(label =>
            (label.Text, label.Size, label.Font, label.Material, label.WordWrap) =
                (text, size, Font.ExtraBold, TextMaterial.Stroked, false));
        label.RectTransform.Place(new(0, 1), new(center.X, -center.Y), new(10, size), new(0.5f));
    }

    public Task AddHandCard(CardID id, SKPoint center, float width, CardQuality quality = CardQuality.High) =>
        AddCard<CardRenderHand>(CardTemplates.Hand(quality), center, width).RenderCard(id);

    public Task AddBoardCard(UI_CardData card, bool isGold, OverrideFrame frame, SKPoint center, float width)
    {
        var view = AddCard<CardRenderBoard>(CardTemplates.Board(CardQuality.High), center, width);
        view.SetOverrideFrame(frame);
        var rendering = view.RenderCard(new CardID(card.Card.currentId.id, isGold));
        var runtimeCard = new RuntimeCard(environment) { cardId = card.Card.currentId };
        runtimeCard.SetUp(runtimeCard.definition.stats, runtimeCard.definition.keywords);
        view.UpdateTriggers(runtimeCard.GetTriggersIds());
        view.UpdatePassives(runtimeCard.GetPassivesIds().ConvertAll(id => (CardPassivesEnum)id));
        return rendering;
    }

    public void Save(string file)
    {
        camera.Render();
        using var picture = Picture.ReadPixels();
        picture.SavePng(file);
    }

    T AddCard<T>(Template template, SKPoint center, float width) where T : CardRender
    {
        var view = template.Instantiate<T>(canvas.Object);
        view.Object.LocalPosition = new(center.X - Picture.Width / 2f, Picture.Height / 2f - center.Y, 0);
        view.Object.LocalScale = new(width);
        return view;
    }
}
