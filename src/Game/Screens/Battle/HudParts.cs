using Korvu.Engine.Tweens;
using Korvu.Game.Cards.Faces;
using SkiaSharp;

namespace Korvu.Game.Screens.Battle;

/// <summary>The numbers around the table of a match. They bounce when they change.</summary>
static class HudParts
{
    extension(SceneObject sceneObject)
    {
        /// <param name="paintEmblem">Paints the symbol behind the number.</param>
        public UILocLabelTextMesh AddNumber(Action<SKCanvas, SKPoint> paintEmblem, Vector2 position,
            float size, Vector2? anchor = null)
        {
            var background = sceneObject.AddCustomPainting((canvas, area) =>
            {
                canvas.Translate(area.MidX, area.MidY);
                canvas.Scale(area.Width / 2 / HandFaceLayout.DiscRadius);
                paintEmblem(canvas, default);
            }, size * 0.25f, "Number");
            background.Area.Place(anchor ?? Vector2.Zero, position, new(size), new(0.5f));
            var number =
                background.Object.AddText("0",
                    TextStyle.Number with { Size = MathF.Max(Theme.SmallestTextSize, size * 0.66f) });
            (number.TextMesh.SmallestSize, number.TextMesh.WordWrap) = (null, false);
            return number;
        }

        public void Bounce()
        {
            sceneObject.KillTweens();
            sceneObject.LocalScale = new(1.4f);
            sceneObject.ScaleTo(1, 0.4f).WithEase(Ease.OutBack);
        }
    }

    extension(UILocLabelTextMesh number)
    {
        /// <summary>Shows a text, and animates it if it has changed.</summary>
        /// <returns>Whether the text has changed.</returns>
        public bool ChangeText(string text)
        {
            if (number.TextMesh.Text == text)
                return false;
            number.SetTextDirectly(text);
            number.Object.Bounce();
            return true;
        }
    }
}
