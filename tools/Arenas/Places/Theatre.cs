/*
 * Describes a theatre stage as one Arena object, from the painted backdrop to the audience in the
 * foreground. The painter callbacks draw the floor, a moonlit cloth and the lamp light, while the
 * props callbacks build the stage edge and the things that hang above. A light mask made of spots
 * goes with two tints, one for dim and one for lit areas. Several numbers depend on each other
 * across callbacks, above all the stage edge at z -6.3 and the depths of the hanging layers.
 */
namespace Korvu.Arenas;

static partial class ArenaDesigns
{
    /// <summary>
    /// Each call gives a new Arena with its own ForegroundAudience list, created at once, while the
    /// callbacks wait until they are invoked.
    /// </summary>
    static Arena Theatre() =>
        new()
        {
            TableColors = new("#8E2C62", Highlight: "#F098B0", Side: "#34143E", Metal: "#FFD05A",
                Rope: ("#C8923E", "#FFE08A")),
            TableCloth = new("#B58AD8", "#8458B4", "#553488", LineColor: "#FFD36B", BorderColor: "#3A1C58",
                BorderMarkColor: "#FFD36B", ClothPainter.Diamonds, ClothPainter.StarMark),
            DrawGround = ground => ground.Planks("#8E5038", "#A05E40", "#3E1A2C", plankWidth: 0.9f)
                .WornFloorAroundTable("#FFC890").EraseInFrontOf(z: -6.3f)
                .TableShadow("#1E0A2C", 0.65f),
            DrawBackground = painter =>
                painter.VerticalGradient(0, 300, "#12405E", "#1F6A80", "#4FA098")
                    .PaintedCloth()
                    .Glow(960, 142, 400, "#FFE9A8/50", "#8AD0B8/16", "#8AD0B8/0")
                    .MoonWithPawPrint(960, 142, 108, "#FFF0B8", "#F0BE6A", "#DDA45A/45")
                    .Hills(262, height: 46, "#17506A", seed: 7)
                    .Hills(286, height: 34, "#103A54", seed: 3)
                    .VerticalGradient(-40, 20, "#160A24", "#160A24/0"),
            AddPropsAroundTable = props =>
            {
                props.At(-10.7f, 6.4f, turn: 16).Wheel(1.15f, "#C8443E", "#F2B84A");
                props.At(-9.2f, 7, turn: -8, size: 0.8f).TravelTrunk("#4A7DA8");
                props.At(10.6f, 2.4f, turn: -16).TravelTrunk("#A8503E");
                props.At(10, -0.2f, turn: -10, size: 0.7f).TravelTrunk("#5A8A5A");
                // Must keep the z of EraseInFrontOf in DrawGround, -6.3, or the planks would end
                // before or beyond the edge.
                props.At(0, -6.3f).StageEdge(halfWidth: 11, "#7A2A4A", "#FFD05A");
                // Eleven lights, 1.8 apart, run from x -9 to -9 + 10 * 1.8 = 9, centred within the
                // edge's half width of 11 and 0.2 behind it.
                for (var i = 0; i < 11; i++)
                    props.At(-9 + i * 1.8f, -6.1f).Footlight();
            },
            AddHangingProps = props =>
            {
                // Multiplying by side mirrors one curtain into two. Their inner edges at -5.9 and
                // 5.9 leave an opening 11.8 wide.
                foreach (var side in new[] { -1, 1 })
                    props.At(0, 8.9f)
                        .TiedCurtain(outerX: side * 15.5f, innerX: side * 5.9f, height: 5.2f, "#D02C44",
                            tieHeight: 1.7f);
                // Depth orders the hanging layers: this valance at z 8.3 is nearest, then the
                // clouds at 8.6, the stars at 8.7 and the curtains at 8.9. Keep that order, or the
                // cord tops would no longer be behind the valance.
                props.At(0, 8.3f)
                    .Valance(from: -14.85f, to: 14.85f, lowerCornerY: 4.6f, sag: 0.55f, count: 11, "#B8203E");
                // The y of each entry is where its cord ends, so the first cord is 4.2 - 3.3 = 0.9
                // long.
                foreach (var (x, y, size) in new[] { (-6.3f, 3.3f, 0.7f), (-1.75f, 3.42f, 0.8f), (5.3f, 3.4f, 0.75f) })
                    props.At(x, 8.6f).Hang(cordTopY: 4.2f, cordEndY: y).WoodenCloud(size);
                foreach (var x in new[] { -3.6f, 3.5f })
                    props.At(x, 8.7f).Hang(cordTopY: 4.2f, cordEndY: 3.32f).Star(0.32f);
            },
            TowardsLight = new(-0.35f, 0.85f, -0.35f),
            UnlitSideColor = new(0.56f, 0.42f, 0.7f),
            RimLightColor = new(1, 0.6f, 0.25f),
            DimAreaTint = new(0.36f, 0.27f, 0.46f),
            LitAreaTint = new(1.12f, 1.02f, 0.92f),
            PaintLightMask = mask =>
                mask.Spot(960, 400, 760, 1)
                    .Spot(960, 300, 960, 0.3f)
                    .Spot(210, 640, 460, 1)
                    .Spot(1530, 240, 320, 0.95f)
                    .Spot(960, 850, 900, 0.6f)
                    .Spot(1800, 440, 300, 0.6f)
                    .Spot(120, 300, 300, 0.5f),
            DrawLightEffects = painter =>
                painter.LampBeam(330, -60, toX: 700, toY: 420, radius: 330, "#FFF0C0/34")
                    .LampBeam(1590, -60, toX: 1220, toY: 420, radius: 330, "#FFF0C0/34")
                    .Glow(960, 900, 900, "#FF9A40/22", "#FF8A40/6", "#FF8A40/0")
                    .LampHalos("#FFE09A", "#FF9A40"),
            BottomFadeColor = "#0A0416",
            ForegroundAudience =
            [
                CreateAppearance("Golden"),
                CreateAppearance("Sandy", hat: "TopHat"),
                CreateAppearance("Cocoa"),
                CreateAppearance("Ginger", hat: "PartyHat"),
                CreateAppearance("Spotted"),
                CreateAppearance("Storm"),
                CreateAppearance("Snow", hat: "FlowerCrown"),
                CreateAppearance("Caramel"),
            ],
        };
}
