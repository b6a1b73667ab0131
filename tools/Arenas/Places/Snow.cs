/*
 * Describes a snowy temple roof above the clouds as an Arena object with callbacks for the
 * mountains, distant pagodas, snow-covered props and warm light. Far scenery is painted in picture
 * coordinates and then joined by pagodas that are props, set far below the roof. The roof's ridge
 * at z 8 closes off the scene behind the table. The method itself draws nothing; its callbacks run
 * when the arena is drawn.
 */
namespace Korvu.Arenas;

static partial class ArenaDesigns
{
    /// <summary>
    /// Unlike a design that replaces the table's edge, this one keeps the rope and studs, in the
    /// colours handed to the callback, and adds snow after them. The shadow and BottomFadeColor
    /// share #3A3A86, so change them together.
    /// </summary>
    static Arena Snow() =>
        new()
        {
            TableColors = new("#B4343F", Highlight: "#FF9C86", Side: "#6C1F40", Metal: "#FFCB5C",
                Rope: ("#D8A868", "#F6DFAE")),
            DecorateTableEdge = (props, colors) => props.RopeAndStuds(colors).SnowyTableEdge(),
            TableCloth = new(
                CenterColor: "#FFFFFF",
                MainColor: "#DCE5FA",
                OuterColor: "#AEBFEC",
                LineColor: "#D23C48",
                BorderColor: "#C23A4A",
                BorderMarkColor: "#FFE6D8",
                ClothPainter.Quilt,
                ClothPainter.MountainMark,
                CrestIcon: "snowflake-2"),
            TowardsLight = new(-0.6f, 0.72f, 0.05f),
            UnlitSideColor = new(0.66f, 0.64f, 0.92f),
            RimLightColor = new(0.3f, 0.17f, 0.14f),
            CastShadowColor = new(0.62f, 0.64f, 0.9f),
            DrawGround = ground => ground.SnowyRoof().TableShadow("#3A3A86", strength: 0.45f),
            DrawBackground = painter =>
            {
                painter.Sky(220, "#6A8CDC", "#B9A6E6", "#FFAFA8", "#FFD596");
                // Painted before the sun's disc and around the same x, 1010, so that the disc
                // stays sharp on top of its glow.
                painter.Haze(1010, 130, 620, "#FFEBB0", opacity: 0.95f);
                painter.Disc(1010, 108, 58, "#FFFFFA", "#FFF0B8");
                painter.Clouds(4, "#FFE9E4", "#F4B9C8", (300, 40, 26), (1330, 36, 30), (1560, 84, 24));
                // Later mountains cover earlier ones, so the two at the back come first, the paler
                // middle pair next, and the large ones at the left and right edges last. Each has
                // its own seed, so that their outlines differ.
                painter.Mountain(470, -6, 330, "#FFDDD0", "#8592DA", seed: 3);
                painter.Mountain(1390, 8, 300, "#FFDACE", "#8894DA", seed: 8);
                painter.Mountain(700, 70, 230, "#FFF1E4", "#AEB6EA", seed: 5);
                painter.Mountain(1230, 84, 200, "#FFF1E4", "#B2B9EC", seed: 6);
                painter.Mountain(120, 40, 330, "#FFE2DC", "#8E9CDC", seed: 4);
                painter.Mountain(1760, 30, 380, "#FFE2DC", "#8E9CDC", seed: 9);
            },
            AddFarProps = props =>
            {
                // The entries list size before y, and the call passes both by position after a
                // named turn. C# allows that only while turn stays in its own place, the third.
                // The heights are set by hand and don't follow z: -10.2 at z 27 but -9.8 at z 33.
                foreach (var (x, z, size, y) in new[]
                {
                    (-15.6f, 22f, 1.15f, -9.2f),
                    (13.4f, 27f, 1.1f, -10.2f),
                    (-8.2f, 33f, 0.9f, -9.8f),
                    (20f, 24f, 1.2f, -9.6f),
                })
                    props.At(x, z, turn: 0, size, y).SnowyPagoda(floorCount: 3);
            },
            DrawHazeBehindAudience = painter =>
            {
                painter.BrightenAroundLights("#FFA24A", scale: 1.5f, strength: 0.35f);
                // The second layer is painted lower and over this one, in purer white, so it looks
                // nearer.
                painter.CloudLayer(184, "#FFF6EE", "#EBC9DE", seed: 2);
                painter.CloudLayer(226, "#FFFFFF", "#CFCBF0", seed: 7);
            },
            AddPropsAroundTable = props =>
            {
                props.At(0, 8).SnowyRoofRidge(length: 36);
                // Both statues have the ridge's z, 8, and opposite turns of -24 and 24. They must
                // move along with the ridge.
                props.At(-7.4f, 8, turn: -24).GoldenDogStatue();
                props.At(11.2f, 8, turn: 24).GoldenDogStatue();
                props.At(-10.5f, 4.7f, turn: -10).TempleBell("#B4343F");
                props.At(10.4f, 2.9f, turn: 18, size: 1.05f).SnowDog();
                props.At(-7.5f, 6.6f, turn: 0, size: 0.8f).Brazier();
                props.At(9.4f, 5.9f, turn: 0, size: 0.95f).Brazier();
                props.At(-14f, 6.8f, turn: 0, size: 1.2f).SnowyPine();
                props.At(13.5f, 5.2f, turn: 0, size: 1.25f).SnowyPine();
                props.At(12.4f, 7, turn: 0, size: 0.9f).SnowyPine();
                // The turn follows from x, so heaps of the same shape look different: x -10.8
                // gives -334.8 and x 8.2 gives 254.2. Shifting a heap sideways also turns it.
                foreach (var (x, z, size) in new[]
                {
                    (-11.6f, 1f, 1.1f),
                    (-10.8f, -0.8f, 0.8f),
                    (11.9f, 0.8f, 1.1f),
                    (-12.6f, 3.6f, 1.2f),
                    (12.8f, 3.4f, 1.2f),
                    (10.9f, -5.2f, 0.9f),
                    (8.2f, 7.1f, 0.7f),
                })
                    props.At(x, z, turn: x * 31, size).SnowHeap();
            },
            DrawLightEffects = painter =>
            {
                painter.BroadSunbeams("#FFE3B8", strength: 0.1f);
                painter.BrightenTable("#FFE2C4", strength: 0.12f);
                // Comes last, so the orange glow lies over the pale beams and the brightened
                // table.
                painter.BrightenAroundLights("#FFA24A", scale: 2.3f, strength: 0.45f);
            },
            Audience =
            [
                new(CreateAppearance("Spotted", "Starry", "Grin", "Hoodie", "Beanie"),
                    X: -9.0f, Z: 6.6f, Y: -1.2f, Size: 0.95f),
                new(CreateAppearance("Ginger", "Wink", "Howl", "Bathrobe", "Beanie"),
                    X: 10.9f, Z: 7.2f, Y: -1.5f, Size: 0.86f),
            ],
            FarHazeColor = "#F6D2DC/30",
            AudienceHazeColor = "#F6D2DC/14",
            BottomFadeColor = "#3A3A86",
        };
}
