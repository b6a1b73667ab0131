/*
 * Adds painted pictures, such as boards, ropes, paper and roofs, as children of a scene object.
 * The methods pick an artwork and pass it to AddPainting, which puts it on a new child. Some then
 * set a size, hang further parts on the picture or make it ignore raycasts. AddHangingBoard builds
 * on AddRopesAbove, which in turn calls AddRope.
 */
using SkiaSharp;

namespace Korvu.Game.UI.Widgets;

static partial class WidgetExtensions
{
    extension(SceneObject parent)
    {
        // Without a name, the child is named after the artwork's runtime type, so a Paw gives
        // "Paw". The raycast setting is left alone here; callers turn it off themselves.
        public ArtworkImage AddPainting(Artwork artwork, string? name = null) =>
            parent.AddChild(name ?? artwork.GetType().Name).Add<ArtworkImage>(painting => painting.Artwork = artwork);

        /// <param name="draw">
        /// Use a static lambda or method. Otherwise the picture is painted again for each widget.
        /// </param>
        /// <param name="overhang">How far the drawing extends beyond its area.</param>
        public ArtworkImage AddCustomPainting(Action<SKCanvas, SKRect> draw, float overhang = 0,
            string name = "Drawing")
        {
            // The one overhang applies to all four sides.
            var drawing = parent.AddPainting(new CustomArtwork(draw, new Vector4(overhang)), name);
            drawing.IsRaycastTarget = false;
            return drawing;
        }

        public ArtworkImage AddWoodBoard(Color color, bool hasRivets = false) =>
            parent.AddPainting(new WoodBoard(color) { HasRivets = hasRivets }, "Board");

        // The ropes are children of the board and so move with it. Ropes and animation get the
        // same length, so change both together.
        public ArtworkImage AddHangingBoard(Color color, float ropeLength = 120)
        {
            var board = parent.AddPainting(new WoodBoard(color) { HasRivets = true }, "Board");
            board.Object.AddRopesAbove(ropeLength);
            board.Object.Add<SwingAnimation>(animation => animation.RopeLength = ropeLength);
            return board;
        }

        public void AddRopesAbove(float length, float thickness = 12)
        {
            // The ropes stand at 18% and 82% of the width. Their lower ends lie 8 units below the
            // top edge, so a length of 120 reaches 112 above it.
            foreach (var anchorX in (ReadOnlySpan<float>)[0.18f, 0.82f])
                parent.AddRope(thickness, isUpright: true).Area.Place(new(anchorX, 1), new(0, -8),
                    new(thickness, length), pivot: new(0.5f, 0));
        }

        public ArtworkImage AddRope(float thickness = 12, bool isUpright = false, float sag = 0)
        {
            var rope = parent.AddPainting(new RopeSpan(thickness, isUpright) { Sag = sag }, "Rope");
            rope.IsRaycastTarget = false;
            return rope;
        }

        public ArtworkImage AddPaper(Color? color = null) =>
            parent.AddPainting(new PaperSheet(color ?? Palette.Cream), "Paper");

        public ArtworkImage AddCloth(Color color) => parent.AddPainting(new ClothSheet(color), "Cloth");

        /// <param name="color">The colour of the cloth behind the paper.</param>
        public ArtworkImage AddPaperScrollWithHorizontalRods(Color color) =>
            parent.AddPainting(new PaperScroll(color), "Scroll");

        /// <param name="color">The colour of the cloth behind the paper.</param>
        public ArtworkImage AddPaperScrollWithUprightRods(Color color) =>
            parent.AddPainting(new PaperScroll(color, HasUprightRods: true), "Scroll");

        public ArtworkImage AddPlanks(Color color, bool isUpright = false) =>
            parent.AddPainting(new WoodPlanks(color, isUpright), "Planks");

        public ArtworkImage AddRoof(Color color) => parent.AddPainting(new Roof(color), "Roof");

        public ArtworkImage AddTiledRoof(Color color) => parent.AddPainting(new Roof(color, IsTiled: true), "Roof");

        // Returns the label, not the band. Callers reach the band through the label's ParentArea,
        // as AddPopupFrame does to replace the size set here.
        public UILocLabelTextMesh AddTitleOnBand(LocID titleId, Color color, float textSize = 60)
        {
            var band = parent.AddPainting(new TitleBand(color), "Band");
            band.Area.SizeDelta = new(600, 92);
            var label = band.Object.AddLabel(titleId, TextStyle.Title with { Size = textSize });
            // The uneven margins lift the centre of the text area 1 unit above the middle of the
            // band.
            label.Area.Fill(left: 24, bottom: 4, right: 24, top: 2);
            return label;
        }

        public ArtworkImage AddLantern(Color color, string icon = "")
        {
            var lantern = parent.AddPainting(new PaperLantern(color, icon), "Lantern");
            (lantern.IsRaycastTarget, lantern.Area.SizeDelta) = (false, new(90, 100));
            return lantern;
        }
    }
}
