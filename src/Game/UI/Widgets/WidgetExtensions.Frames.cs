using Korvu.Game.UI.Tweening;

namespace Korvu.Game.UI.Widgets;

// Frames and backgrounds for other widgets.
public static partial class WidgetExtensions
{
    extension(SceneObject parent)
    {
        /// <summary>
        /// A sheet of paper on a wooden board of the given colour. The pointer does not reach widgets behind it.
        /// </summary>
        public Painting AddFrame(Color? color = null) =>
            parent.AddPainting(new FramedSheet(color ?? Palette.Lacquer, Palette.Cream), "Frame");

        /// <summary>A frame with a title on a cloth band across its upper edge.</summary>
        public Painting AddFrame(LocID title, out UILocLabelTextMesh label, Color? bandColor = null)
        {
            var frame = parent.AddFrame();
            label = frame.Object.AddTitleBand(title, bandColor ?? Palette.Blue);
            label.Background.Place(new(0.5f, 1), new(0, -14), new(640, 96), new(0.5f));
            return frame;
        }

        /// <summary>A darker area that groups widgets.</summary>
        public Image AddTray() => parent.AddImage(WidgetSprites.Tray, "Tray");

        /// <summary>A flat background for a name or a number.</summary>
        public Image AddPlate(Tone tone) => parent.AddImage(WidgetSprites.Plate(tone), "Plate");

        /// <summary>A round background for one large number.</summary>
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
            var blur = parent.AddPart("Frost").Add<BackgroundBlur>();
            var scrim = parent.AddPart("Scrim").Add<Image>(image => image.Sprite = WidgetSprites.Scrim);
            blur.Overlay = scrim;
            // Both extend beyond the safe area, to the edges of the screen.
            blur.Area.Fill(-600, -600, -600, -600);
            scrim.Area.Fill(-600, -600, -600, -600);
            return scrim;
        }

        /// <summary>Lets the object pop up when it is shown and shrink when it is hidden.</summary>
        public ShowHideTweenAnimator AddPopAnimation() => parent.Add<ShowHideTweenAnimator>(static animator =>
            (animator.OnShow, animator.OnHide) = (new(CommonTweens.PopIn()), new(CommonTweens.PopOut())));

        /// <summary>A progress bar. Its amount goes from 0 (empty) to 1 (full).</summary>
        public Bar AddBar(Tone tone, float amount = 0)
        {
            var background = parent.AddImage(WidgetSprites.BarBackground, "Bar");
            var filling = background.Object.AddImage(WidgetSprites.BarFilling(tone), "Filling");
            return background.Object.Add<Bar>(bar => (bar.Filling, bar.Amount) = (filling.Area, amount));
        }
    }
}
