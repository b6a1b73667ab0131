/*
 * Builds two battle widgets under a given parent: a preview in which a drawn card pops in, and the
 * round button that ends the turn. Both methods hand Add a callback that fills the new component's
 * fields with the objects built around it. Disc paints the gong and its layers, and Show sets both
 * widgets up in an exhibit.
 */
using Korvu.Game.Developer.Showroom;
using SkiaSharp;

namespace Korvu.Gameplay;

/// <summary>Widgets that a battle can carry beside its HUD.</summary>
static class BattleWidgets
{
    /// <summary>A card that comes in for a moment from the right.</summary>
    public static UI_DrawCardPreview AddDrawCardPreview(SceneObject parent)
    {
        var area = parent.AddArea("Drawn Card");
        area.At(new(1, 0.5f), new(-70, 40), new(360, 504));
        // The area starts inactive, so a caller has to activate it before a card can be seen, as
        // Show does.
        area.Object.SetActive(false);
        return area.Object.Add<UI_DrawCardPreview>(preview =>
        {
            preview.cardRenderer = CardViews.Menu(CardQuality.High, fadeIn: false).Instantiate<CardRenderUI>(area.Object);
            preview.cardRenderer.Area.Fill();
            preview.animator = area.Object.AddPopping();
        });
    }

    /// <summary>A gong that glows under the pointer, and is dull while it does nothing.</summary>
    public static EndTurnButton AddEndTurnButton(SceneObject parent)
    {
        var gong = parent.AddImage(Disc(Craft.Of("#FFD35C"), Craft.Of("#F08A2C"), 0), "Gong");
        gong.RaycastTarget = true;
        gong.Area.At(new(0.5f), default, new(200), new(0.5f));
        return gong.Object.Add<EndTurnButton>(button =>
        {
            (button.hoverSprite, button.shineSprite) = (Layer("Hover", Disc(SKColors.White.Fade(0.4f), SKColors.White.Fade(0.1f), 0)), Layer("Shine", Disc(SKColors.Transparent, SKColors.Transparent, 16)));
            button.disabledSprite = Layer("Disabled", Disc(Craft.Of("#B8AEC0"), Craft.Of("#8E8092"), 0));
            button.KillHighlight();
        });

        Image Layer(string name, Sprite sprite)
        {
            var layer = gong.Object.AddImage(sprite, name);
            layer.Area.Fill();
            return layer;
        }
    }

    [Exhibit("drawn-card")]
    static void Show(Room room)
    {
        var preview = AddDrawCardPreview(room.Screen);
        preview.Object.SetActive(true);
        preview.PreviewDrawCard(new(3, false));
        var gongs = new[] { AddEndTurnButton(room.Screen), AddEndTurnButton(room.Screen), AddEndTurnButton(room.Screen) };
        for (var i = 0; i < gongs.Length; i++)
        {
            // The gongs stand at x = -600, -300 and 0. The first is disabled, the second enabled,
            // and the third enabled and highlighted.
            RectTransform.Of(gongs[i].Object).AnchoredPosition = new(-600 + i * 300, 0);
            gongs[i].SetEnabled(i > 0);
        }
        gongs[2].ForceHighlight(true);
    }

    /// <summary>
    /// With a ring above 0, only the soft ring is drawn and both colours are ignored, as for the
    /// Shine layer.
    /// </summary>
    static Sprite Disc(SKColor top, SKColor bottom, float ring) => new(200, 200, canvas =>
    {
        using var disc = Craft.Circle(100, 100, 84);
        if (ring > 0)
        {
            canvas.SoftStroke(disc, Craft.Of("#FFF0A0"), ring, 6);
            return;
        }
        // Only an opaque top colour gets the ink outline, so the translucent Hover layer does not
        // draw a second one over the gong's. The fill comes afterwards and covers the inner half
        // of the stroke.
        if (top.Alpha == 255)
            canvas.Stroke(disc, Brush.Ink, 12);
        canvas.Fill(disc, top, bottom);
    });
}
