/*
 * Builds the overlay in one pass: Build makes the canvas, fans out the hand, adds a bar for each
 * player and then the button and the clock text. Show creates the images and Write the labels,
 * each as a child of the object passed in and placed from an anchor on it. Positions on the canvas
 * count in units of the 1280 by 720 reference resolution.
 */
using System.Numerics;
using Korvu.Engine.Canvases;
using Korvu.Engine.Rendering;
using Korvu.Engine.Scenes;
using Korvu.Engine.Text;
using SkiaSharp;

namespace Korvu.Engine.Tests.Table;

/// <summary>What lies over the table: both players, the hand, the button that ends the turn.</summary>
static class Hud
{
    /// <summary>
    /// The ends are half circles with a radius of 32, half the height, and the border of 32 at the
    /// sides matches them.
    /// </summary>
    static readonly Sprite Pill = new(120, 64, canvas => PaintPill(canvas, 120, 64)) { Border = new(32, 31, 32, 31) };
    static readonly Sprite Disc = new(64, 68, canvas => PaintPill(canvas, 64, 68));

    public static void Build(IReadOnlyList<CardPainter.Face> hand)
    {
        var canvas = new SceneObject("HUD").Add<Canvas>(made => made.Mode = CanvasMode.Overlay).Object;
        canvas.Add<CanvasScaler>(scaler => scaler.ReferenceResolution = new(1280, 720));
        for (var i = 0; i < hand.Count; i++)
        {
            // Side counts from the middle of the hand. Five cards give -2 to 2, so the outer ones
            // sit 252 to either side, 32 lower than the middle one and turned by 10 and -10
            // degrees.
            var (card, side) = (hand[i], i - (hand.Count - 1) / 2f);
            // The card variable belongs to one turn of the loop, so each painter captures its own
            // card.
            var sprite = new Sprite(400, 560, painted => new CardPainter(painted).Card(card));
            var image = Show(canvas, sprite, Color.White, new(0.5f, 0), new(side * 126, -2 - side * side * 8), new(174, 244));
            image.Object.LocalAngles = new(0, 0, side * -5);
        }
        Player(canvas, "Torvik", 24, 4, 6, new(0, 0), new(20, 26), dotsAbove: true);
        // The bar's pivot is zero and its size 250 by 56, so -270 and -64 from the top right
        // corner leave margins of 20 and 8.
        Player(canvas, "Sable", 18, 5, 5, new(1, 1), new(-270, -64), dotsAbove: false);
        var button = Show(canvas, Pill, Color.Parse("#FFB632"), new(1, 0.5f), new(-20, 14), new(176, 70));
        Write(button.Object, "End Turn", 31, new(0.5f), new(0, 2), new(170, 60));
        Write(canvas, "0:42", 24, new(1, 0.5f), new(-20, 68), new(176, 32));
    }

    static void Player(SceneObject canvas, string name, int life, int mana, int most, Vector2 corner, Vector2 position, bool dotsAbove)
    {
        var bar = Show(canvas, Pill, Color.Parse("#7A5A94"), corner, position, new(250, 56), pivot: Vector2.Zero).Object;
        Write(bar, name, 28, new(0.5f), new(26, 2), new(180, 50));
        var heart = Show(bar, Disc, Color.Parse("#E8505C"), new(0, 0.5f), new(32, 2), new(74, 78), new(0.5f));
        Write(heart.Object, life.ToString(), 36, new(0.5f), new(0, 2), new(74, 60));
        // The first dots, as many as the mana, are bright and the rest dim: 4 of 6 for the first
        // player. Dots 25 wide at steps of 27 leave gaps of 2.
        for (var i = 0; i < most; i++)
            Show(bar, Disc, Color.Parse(i < mana ? "#4FA6FF" : "#5A4A6E"), new(0, 0.5f), new(84 + i * 27, dotsAbove ? 44 : -44), new(25, 27), new(0.5f));
    }

    static Image Show(SceneObject parent, Sprite sprite, Color color, Vector2 anchor, Vector2 position, Vector2 size, Vector2? pivot = null)
    {
        var image = new SceneObject("Image", parent).Add<Image>(made => (made.Sprite, made.Color) = (sprite, color));
        image.RectTransform.At(anchor, position, size, pivot);
        return image;
    }

    /// <summary>
    /// The text also names the object. Word wrap is off, so a label stays on one line even where
    /// its area is narrow.
    /// </summary>
    static void Write(SceneObject parent, string text, float size, Vector2 anchor, Vector2 position, Vector2 area) =>
        new SceneObject(text, parent).Add<PlainText>(label =>
            (label.Text, label.Size, label.Font, label.Material, label.WordWrap) = (text, size, Font.ExtraBold, TextMaterial.Stroked, false))
        .RectTransform.At(anchor, position, area);

    /// <summary>White, so that the image's colour tints it; the ink stays dark under any tint.</summary>
    static void PaintPill(SKCanvas canvas, float width, float height)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = new SKColor(43, 27, 46) };
        canvas.DrawRoundRect(0, 0, width, height, height / 2, height / 2, paint);
        paint.Shader = SKShader.CreateLinearGradient(new(0, 0), new(0, height), [SKColors.White, new(255, 255, 255), new(214, 196, 224)], [0, 0.5f, 1], SKShaderTileMode.Clamp);
        // The inset is 5 at the sides, 4 at the top and 8 at the bottom, which makes the ink rim
        // heaviest at the foot.
        canvas.DrawRoundRect(5, 4, width - 10, height - 12, height / 2 - 5, height / 2 - 5, paint);
    }
}
