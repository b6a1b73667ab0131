using SkiaSharp;

namespace Korvu.Game.UI.Widgets;

// Boards, paper, ropes and other materials.
static partial class WidgetExtensions
{
    extension(SceneObject parent)
    {
        public Painting AddPainting(Artwork artwork, string? name = null) =>
            parent.AddPart(name ?? artwork.GetType().Name).Add<Painting>(painting => painting.Artwork = artwork);

        /// <summary>
        /// A picture that <paramref name="draw"/> paints. It ignores the pointer. Pass a static lambda, so that equal
        /// pictures are painted only once.
        /// </summary>
        /// <param name="overhang">How far the drawing extends beyond its area.</param>
        public Painting AddCustomPainting(Action<SKCanvas, SKRect> draw, float overhang = 0, string name = "Drawing")
        {
            var drawing = parent.AddPainting(new CustomArtwork(draw, new Vector4(overhang)), name);
            drawing.IsRaycastTarget = false;
            return drawing;
        }

        /// <summary>A thick piece of lacquered wood.</summary>
        public Painting AddBoard(Color color, bool hasRivets = false) =>
            parent.AddPainting(new WoodBoard(color) { HasRivets = hasRivets }, "Board");

        /// <summary>A board that hangs on two ropes from the top of the screen.</summary>
        public Painting AddHangingBoard(Color color, float ropeLength = 120)
        {
            var sign = parent.AddPainting(new WoodBoard(color) { HasRivets = true }, "Sign");
            sign.Object.AddRopes(ropeLength);
            sign.Object.Add<SwingAnimation>(swing => swing.RopeLength = ropeLength);
            return sign;
        }

        /// <summary>Two ropes that go up from the upper edge of a board.</summary>
        public void AddRopes(float length, float thickness = 12)
        {
            foreach (var anchorX in (ReadOnlySpan<float>)[0.18f, 0.82f])
                parent.AddRope(thickness, isUpright: true).Area.Place(new(anchorX, 1), new(0, -8),
                    new(thickness, length), new(0.5f, 0));
        }

        /// <summary>A rope from the left to the right edge of its area, or from the top to the bottom edge.</summary>
        public Painting AddRope(float thickness = 12, bool isUpright = false, float sag = 0)
        {
            var rope = parent.AddPainting(new RopeSpan(thickness, isUpright) { Sag = sag }, "Rope");
            rope.IsRaycastTarget = false;
            return rope;
        }

        public Painting AddPaper(Color? tint = null) =>
            parent.AddPainting(new PaperSheet(tint ?? Palette.Cream), "Paper");

        public Painting AddCloth(Color color) => parent.AddPainting(new ClothSheet(color), "Cloth");

        /// <summary>A scroll of paper on cloth that hangs on a wall. Its rods are at the top and the bottom.</summary>
        public Painting AddHangingScroll(Color clothColor) =>
            parent.AddPainting(new PaperScroll(clothColor), "Scroll");

        /// <summary>A scroll of paper on cloth with its rods at the left and the right.</summary>
        public Painting AddHandScroll(Color clothColor) =>
            parent.AddPainting(new PaperScroll(clothColor, IsSideways: true), "Scroll");

        /// <summary>A large surface of several boards, such as a cabinet, a bench or a wall.</summary>
        public Painting AddPlanks(Color color, bool isUpright = false) =>
            parent.AddPainting(new WoodPlanks(color, isUpright), "Planks");

        /// <summary>A small wooden roof.</summary>
        public Painting AddRoof(Color color) => parent.AddPainting(new Roof(color), "Roof");

        /// <summary>A tiled roof for a whole house.</summary>
        public Painting AddTiledRoof(Color color) => parent.AddPainting(new Roof(color, IsTiled: true), "Roof");

        /// <summary>A title on a cloth band across a board.</summary>
        public UILocLabelTextMesh AddTitleBand(LocID title, Color color, float textSize = 60)
        {
            var band = parent.AddPainting(new TitleBand(color), "Band");
            band.Area.SizeDelta = new(600, 92);
            var label = band.Object.AddLabel(title, TextStyle.Title with { Size = textSize });
            label.Area.Fill(24, 4, 24, 2);
            return label;
        }

        /// <summary>A lit lantern, with an optional icon on its paper.</summary>
        public Painting AddLantern(Color color, string icon = "")
        {
            var lantern = parent.AddPainting(new PaperLantern(color, icon), "Lantern");
            (lantern.IsRaycastTarget, lantern.Area.SizeDelta) = (false, new(90, 100));
            return lantern;
        }
    }
}
