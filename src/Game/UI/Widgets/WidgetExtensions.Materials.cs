using SkiaSharp;

namespace Korvu.Game.UI.Widgets;

// Boards, paper, ropes and other materials. They are painted for the size of their rectangle.
static partial class WidgetExtensions
{
    extension(SceneObject parent)
    {
        public Painting AddPainting(Artwork artwork, string? name = null) =>
            parent.AddPart(name ?? artwork.GetType().Name).Add<Painting>(painting => painting.Artwork = artwork);

        /// <summary>
        /// Paints whatever a static lambda draws, for artwork that only one screen needs. It ignores the pointer.
        /// </summary>
        /// <param name="overhang">How far the drawing extends beyond its rectangle.</param>
        public Painting AddDrawing(Action<SKCanvas, SKRect> draw, float overhang = 0, string name = "Drawing")
        {
            var drawing = parent.AddPainting(new CustomArtwork(draw, new Vector4(overhang)), name);
            drawing.RaycastTarget = false;
            return drawing;
        }

        /// <summary>A thick piece of lacquered wood.</summary>
        public Painting AddBoard(Color dye, bool hasRivets = false) =>
            parent.AddPainting(new WoodBoard(dye) { HasRivets = hasRivets }, "Board");

        /// <summary>A board that hangs on two ropes from the top of the screen.</summary>
        public Painting AddHangingBoard(Color dye, float ropeLength = 120)
        {
            var sign = parent.AddPainting(new WoodBoard(dye) { HasRivets = true }, "Sign");
            sign.Object.AddRopes(ropeLength);
            sign.Object.Add<SwingAnimation>(swing => swing.RopeLength = ropeLength);
            return sign;
        }

        /// <summary>Two ropes that go up from the upper edge of a board.</summary>
        public void AddRopes(float length, float thickness = 12)
        {
            foreach (var side in (ReadOnlySpan<float>)[0.18f, 0.82f])
                parent.AddRope(thickness, isUpright: true).Area.At(new(side, 1), new(0, -8),
                    new(thickness, length), new(0.5f, 0));
        }

        /// <summary>A rope through the whole rectangle, from left to right or from top to bottom.</summary>
        public Painting AddRope(float thickness = 12, bool isUpright = false, float sag = 0)
        {
            var rope = parent.AddPainting(new RopeSpan(thickness, isUpright) { Sag = sag }, "Rope");
            rope.RaycastTarget = false;
            return rope;
        }

        /// <summary>A slip, a label or a page.</summary>
        public Painting AddPaper(Color? tint = null) =>
            parent.AddPainting(new PaperSheet(tint ?? Palette.Cream), "Paper");

        public Painting AddCloth(Color dye) => parent.AddPainting(new ClothSheet(dye), "Cloth");

        /// <summary>Paper on dyed cloth between two rods, which hangs on the wall.</summary>
        public Painting AddHangingScroll(Color mount) => parent.AddPainting(new PaperScroll(mount), "Scroll");

        /// <summary>A paper scroll that is held open sideways.</summary>
        public Painting AddHandScroll(Color mount) =>
            parent.AddPainting(new PaperScroll(mount, IsSideways: true), "Scroll");

        /// <summary>A large surface of several boards, such as a cabinet, a bench or a wall.</summary>
        public Painting AddPlanks(Color dye, bool isUpright = false) =>
            parent.AddPainting(new WoodPlanks(dye, isUpright), "Planks");

        /// <summary>A small wooden roof. Its eaves are its lower edge.</summary>
        public Painting AddRoof(Color dye) => parent.AddPainting(new Roof(dye), "Roof");

        /// <summary>A tiled roof for a whole house.</summary>
        public Painting AddTiledRoof(Color dye) => parent.AddPainting(new Roof(dye, IsTiled: true), "Roof");

        /// <summary>A title on a cloth band across a board.</summary>
        public UILocLabelTextMesh AddTitleBand(LocID title, Color dye, float textSize = 60)
        {
            var band = parent.AddPainting(new TitleBand(dye), "Band");
            band.Area.SizeDelta = new(600, 92);
            var label = band.Object.AddLabel(title, TextStyle.Title with { Size = textSize });
            label.Area.Fill(24, 4, 24, 2);
            return label;
        }

        /// <summary>A lit lantern, with an optional icon on its paper.</summary>
        public Painting AddLantern(Color dye, string icon = "")
        {
            var lantern = parent.AddPainting(new PaperLantern(dye, icon), "Lantern");
            (lantern.RaycastTarget, lantern.Area.SizeDelta) = (false, new(90, 100));
            return lantern;
        }
    }
}
