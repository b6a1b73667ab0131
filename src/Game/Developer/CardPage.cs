/*
 * Arranges labels and cards on a canvas in world space, and photographs it with its own camera
 * into a render texture. The Add methods turn pixel positions from the upper left corner into
 * canvas positions, where y grows upwards. The card methods return rendering tasks, which have to
 * finish before Save if the picture is to show the complete cards. Clear empties the canvas so
 * that the same texture and camera serve the next page.
 */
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
    // Far away from all other objects, so that the camera shows only the page.
    static readonly Vector3 PagePosition = new(0, 5000, 0);

    /// <summary>
    /// Shared by the runtime cards that AddBoardCard creates just to look up triggers and passives.
    /// </summary>
    readonly MatchEnvironment environment = new();
    readonly Canvas canvas;
    readonly Camera camera;

    public CardPage(SceneObject parent, int width, int height)
    {
        Picture = new RenderTexture("Card Page", width, height);
        camera = new SceneObject("Camera", parent) { LocalPosition = PagePosition - Vector3.UnitZ }.Add<Camera>();
        // The page is drawn by the explicit call in Save. An orthographic size is half the visible
        // height, so height / 2 makes one unit as large as one pixel.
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
        // The loop ends only because DestroyNow removes the child at once. With a deferred
        // removal, the count would not fall.
        while (canvas.Object.Children.Count > 0)
            canvas.Object.Children[0].DestroyNow();
    }

    public void AddText(string text, float size, SKPoint center)
    {
        var label = new SceneObject("Label", canvas.Object).Add<PlainText>(label =>
            (label.Text, label.FontSize, label.Font, label.Material, label.WordWrap) =
                (text, size, Font.ExtraBold, TextMaterial.Stroked, false));
        // The position is relative to the upper left corner, so y is negated. Word wrap is off, so
        // long texts may extend beyond the width of 10.
        label.RectTransform.Place(new(0, 1), new(center.X, -center.Y), new(10, size), new(0.5f));
    }

    public Task AddHandCard(CardID id, SKPoint center, float width, CardQuality quality = CardQuality.High) =>
        AddCard<CardRenderHand>(CardTemplates.Hand(quality), center, width).RenderCard(id);

    public Task AddBoardCard(UI_CardData card, bool isGold, OverrideFrame frame, SKPoint center, float width)
    {
        var cardView = AddCard<CardRenderBoard>(CardTemplates.Board(CardQuality.High), center, width);
        cardView.SetOverrideFrame(frame);
        // The task is not awaited here: triggers and passives are set right after rendering
        // starts, and the caller waits for the rest.
        var renderTask = cardView.RenderCard(new CardID(card.Card.currentId.id, isGold));
        var runtimeCard = new RuntimeCard(environment) { cardId = card.Card.currentId };
        runtimeCard.SetUp(runtimeCard.definition.stats, runtimeCard.definition.keywords);
        cardView.UpdateTriggers(runtimeCard.GetTriggersIds());
        cardView.UpdatePassives(runtimeCard.GetPassivesIds().ConvertAll(id => (CardPassivesEnum)id));
        return renderTask;
    }

    public void Save(string path)
    {
        camera.Render();
        using var bitmap = Picture.ReadPixels();
        bitmap.SavePng(path);
    }

    T AddCard<T>(Template template, SKPoint center, float width) where T : CardRender
    {
        var cardView = template.Instantiate<T>(canvas.Object);
        // Converts to an offset from the middle of the page. On a page of 1000 x 600, the center
        // (100, 50) becomes (-400, 250).
        cardView.Object.LocalPosition = new(center.X - Picture.Width / 2f, Picture.Height / 2f - center.Y, 0);
        // The width serves directly as the scale, which relies on templates that are one unit
        // wide.
        cardView.Object.LocalScale = new(width);
        return cardView;
    }
}
