using Korvu.Engine.Tweens;
using Korvu.Game.Cards.Faces;
using SkiaSharp;

namespace Korvu.Game.Screens.Battle;

static class HudNumberExtensions
{
    extension(SceneObject sceneObject)
    {
        public UILocLabelTextMesh AddNumber(Action<SKCanvas, SKPoint> paintEmblem, Vector2 position,
            float size, Vector2? anchor = null)
        {
            var background = sceneObject.AddCustomPainting((canvas, area) =>
            {
                canvas.Translate(area.MidX, area.MidY);
                canvas.Scale(area.Width / 2 / DetailedFaceLayout.NumberDiscRadius);
                paintEmblem(canvas, new SKPoint(0, 0));
            }, overhang: size * 0.25f, "Number");
            background.Area.Place(anchor ?? Vector2.Zero, position, new(size), pivot: new(0.5f));
            var number =
                background.Object.AddText("0",
                    TextStyle.Number with { Size = MathF.Max(Theme.SmallestTextSize, size * 0.66f) });
            (number.TextMesh.SmallestFontSize, number.TextMesh.WordWrap) = (null, false);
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
        public bool ChangeAndBounce(string text)
        {
            if (number.TextMesh.Text == text)
                return false;
            number.SetTextDirectly(text);
            number.Object.Bounce();
            return true;
        }
    }
}
