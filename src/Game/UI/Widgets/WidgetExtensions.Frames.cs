using Korvu.Game.UI.Tweening;

namespace Korvu.Game.UI.Widgets;

public static partial class WidgetExtensions
{
    extension(SceneObject parent)
    {
        public ArtworkImage AddFrame(Color? color = null) =>
            parent.AddPainting(new FramedSheet(color ?? Palette.Lacquer, Palette.Cream), "Frame");

        public ArtworkImage AddFrame(LocID title, out UILocLabelTextMesh label, Color? bandColor = null)
        {
            var frame = parent.AddFrame();
            label = frame.Object.AddTitleOnBand(title, bandColor ?? Palette.Blue);
            label.ParentArea.Place(new(0.5f, 1), new(0, -14), new(640, 96), pivot: new(0.5f));
            return frame;
        }

        /// <summary>A darker area that groups widgets.</summary>
        public Image AddTray() => parent.AddImage(WidgetSprites.Tray, "Tray");

        /// <summary>A coloured background for a short text or a number.</summary>
        public Image AddPlate(Tone tone) => parent.AddImage(WidgetSprites.Plate(tone), "Plate");

        public Image AddDisc(Tone tone)
        {
            var disc = parent.AddImage(WidgetSprites.Disc(tone), "Disc");
            disc.PreserveAspect = true;
            return disc;
        }

        /// <summary>Darkens and blurs the screen behind a popup. Widgets behind the popup receive no input.</summary>
        public Image AddScrim()
        {
            if (parent.Get<FocusScope>() is null)
                parent.Add<FocusScope>();
            var blur = parent.AddChild("Blur").Add<BackgroundBlur>();
            var scrim = parent.AddChild("Scrim").Add<Image>(image => image.Sprite = WidgetSprites.Scrim);
            blur.Overlay = scrim;
            // The screen can be larger than its safe area, and the blur and the scrim must cover the whole screen.
            blur.Area.Fill(-600, -600, -600, -600);
            scrim.Area.Fill(-600, -600, -600, -600);
            return scrim;
        }

        public ShowHideTweenAnimator AddPopAnimation() => parent.Add<ShowHideTweenAnimator>(static animator =>
            (animator.OnShow, animator.OnHide) = (new(CommonTweens.PopIn()), new(CommonTweens.PopOut())));

        public Bar AddBar(Tone tone, float amount = 0)
        {
            var background = parent.AddImage(WidgetSprites.BarBackground, "Bar");
            var filling = background.Object.AddImage(WidgetSprites.BarFilling(tone), "Filling");
            return background.Object.Add<Bar>(bar => (bar.Filling, bar.Amount) = (filling.Area, amount));
        }
    }
}
