using Korvu.Engine.Canvases;

namespace Korvu.Game.UI.Widgets;

// What holds other widgets.
public static partial class Kit
{
    extension(SceneObject parent)
    {
        /// <summary>A sheet of paper. The pointer stops at it.</summary>
        public Image AddFrame() => parent.AddPart("Frame").Add<Image>(image => image.Sprite = Painted.Frame);

        /// <summary>A frame with a title on a ribbon across its upper edge.</summary>
        public Image AddFrame(LocID title, out Labels.UILocLabelTextMesh label, Tone? tone = null)
        {
            var frame = parent.AddFrame();
            var ribbon = frame.Object.AddImage(Painted.Ribbon(tone ?? Tone.Plum), "Ribbon");
            ribbon.Area.Between(new(0.5f, 1), new(0.5f, 1), -360, -52, -360, -52);
            label = ribbon.Object.AddLabel(title, TypeStyle.Title);
            label.Area.Fill(60, 10, 60, 2);
            return frame;
        }

        /// <summary>A darker part of a sheet, for a group of things.</summary>
        public Image AddTray() => parent.AddImage(Painted.Tray, "Tray");

        /// <summary>A plate for a name or a number.</summary>
        public Image AddPlate(Tone tone) => parent.AddImage(Painted.Plate(tone), "Plate");

        /// <summary>A round plate for one large number.</summary>
        public Image AddDisc(Tone tone)
        {
            var disc = parent.AddImage(Painted.Disc(tone), "Disc");
            disc.PreserveAspect = true;
            return disc;
        }

        /// <summary>Darkens all that lies behind a popup, and keeps the pointer from it.</summary>
        public Image AddScrim()
        {
            var scrim = parent.AddPart("Scrim").Add<Image>(image => image.Color = Look.Scrim);
            // Wide enough for what a safe area leaves free at the sides.
            scrim.Area.Fill(-600, -600, -600, -600);
            return scrim;
        }

        public Bar AddBar(Tone tone, float amount = 0)
        {
            var hollow = parent.AddImage(Painted.DarkHollow, "Bar");
            var filling = hollow.Object.AddImage(Painted.Filling(tone), "Filling");
            return hollow.Object.Add<Bar>(bar => (bar.Filling, bar.Amount) = (filling.Area, amount));
        }
    }
}
