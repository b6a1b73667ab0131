/*
 * Describes a bamboo grove beside a stream as one Arena object made of colours, light settings,
 * two spectators and callbacks. Calling the method draws nothing: the painter and props callbacks
 * are stored, and run when the arena is drawn. Painter calls take picture coordinates such as x
 * 940, while props take scene coordinates such as x -17, so the painted backdrop and the props
 * have to be matched by eye. Scenery with a large z is far away, and the props around the table
 * have a smaller z.
 */
namespace Korvu.Arenas;

static partial class ArenaDesigns
{
    /// <summary>
    /// The edge callback ignores its second argument, so the colours of the bamboo sides are those
    /// written in the call and don't follow TableColors. The table's shadow and BottomFadeColor
    /// share #0E3440, so change them together to keep the foreground in one tone.
    /// </summary>
    static Arena Bamboo() =>
        new()
        {
            TableColors = new("#2C5C54", Highlight: "#E6CC78", Side: "#1E4046", Metal: "#F0C765",
                Rope: ("#C98A58", "#F6DFAE")),
            DecorateTableEdge = (props, _) => props.BambooTableSide("#A9A858", "#6C8A48"),
            TableCloth = new(
                CenterColor: "#74B894",
                MainColor: "#4A967E",
                OuterColor: "#2E6B66",
                LineColor: "#F3E3A0",
                BorderColor: "#255852",
                BorderMarkColor: "#D9E59A",
                ClothPainter.StrawMats,
                ClothPainter.LeafMark,
                CrestIcon: "lotus"),
            TowardsLight = new(-0.5f, 0.82f, -0.2f),
            UnlitSideColor = new(0.52f, 0.66f, 0.66f),
            RimLightColor = new(0.5f, 0.56f, 0.22f),
            CastShadowColor = new(0.48f, 0.62f, 0.62f),
            DrawGround = ground => ground.Stream().TableShadow("#0E3440", strength: 0.45f),
            DrawBackground = painter =>
            {
                // Order matters from here on, because later calls paint over earlier ones: sky
                // first, then stems from far to near with haze between them.
                painter.Sky(bottomY: 300, "#5FAE86", "#A5D69C", "#E6F3C0");
                painter.Haze(x: 940, y: 110, radius: 720, "#FDFFDC", opacity: 0.9f);
                // The far layer has many thin, pale stems: 44 with an average width of 12. The
                // nearer layer below has 26 with an average width of 22 in a darker green, which
                // gives the impression of depth.
                painter.DistantBamboo(seed: 3, count: 44, averageStemWidth: 12, "#8CC79A", opacity: 0.6f);
                // Painted between the two layers of stems, so that it fades the far ones but not
                // the near ones.
                painter.Haze(x: 940, y: 150, radius: 560, "#FDFFE0", opacity: 0.75f);
                painter.DistantBamboo(seed: 8, count: 26, averageStemWidth: 22, "#4FA080", opacity: 0.6f);
                painter.Haze(x: 960, y: 190, radius: 520, "#FAFCE2", opacity: 0.75f);
            },
            AddFarProps = props =>
            {
                // No stalk stands between x -7.4 and 7.6, so the hazy middle of the backdrop stays
                // visible. They start at y -7 and are 14 high, against 8 for the stalks around the
                // table, so that their feet lie well below the ground by the table.
                foreach (var (x, z, radius) in new[]
                {
                    (-17f, 17f, 0.3f),
                    (-14.6f, 19f, 0.26f),
                    (-12.4f, 16f, 0.3f),
                    (-9.2f, 18f, 0.26f),
                    (-7.4f, 16.5f, 0.24f),
                    (7.6f, 17f, 0.26f),
                    (10f, 16f, 0.3f),
                    (12.2f, 18f, 0.28f),
                    (14.8f, 16.4f, 0.3f),
                    (17.4f, 18f, 0.3f),
                })
                    props.At(x, z, y: -7)
                        .BambooStalk(height: 14, radius, "#3F9070", "#8FCB7C", leafClusterCount: 3);
            },
            DrawHazeBehindAudience = painter =>
            {
                // No positions are passed, so the lights come from what the painter already knows.
                // DrawLightEffects repeats the call with a larger scale, 2.3 instead of 1.5, for a
                // wider glow.
                painter.BrightenAroundLights("#FF8A1E", scale: 1.5f, strength: 0.35f);
                painter.MistBand(topY: 110, bottomY: 330, "#E9F6D2", opacity: 0.75f);
                painter.Haze(x: 960, y: 230, radius: 620, "#FBFDE6", opacity: 0.7f);
            },
            AddPropsAroundTable = props =>
            {
                // These stalks keep to the sides, at x -11.7 and beyond on the left and 11.9 and
                // beyond on the right, to leave the table in view.
                foreach (var (x, z, radius) in new[]
                {
                    (-14.2f, 9.4f, 0.27f),
                    (-12.9f, 8.2f, 0.3f),
                    (-11.7f, 9.6f, 0.22f),
                    (-13.6f, 5.4f, 0.34f),
                    (11.9f, 9.2f, 0.26f),
                    (13f, 7.6f, 0.32f),
                    (14.3f, 9.2f, 0.28f),
                    (13.4f, 4.2f, 0.32f),
                })
                    props.At(x, z).BambooStalk(height: 8, radius, "#4E9A58", "#A9D65C", leafClusterCount: 4);
                props.At(-9.9f, 4.4f, turn: 12, size: 1.3f).MossyStoneLantern();
                props.At(9.9f, 5.4f, turn: -10, size: 1.2f).MossyStoneLantern();
                props.At(10.9f, -0.9f, size: 1.15f).MossyStoneLantern();
                props.At(-6.9f, 8.4f, size: 0.8f).MossyStoneLantern();
                // The turn is derived from x, so the lanterns differ without another column of
                // numbers: x -9.4 gives -188 and x 4.4 gives 88. Moving a lantern sideways
                // therefore turns it too.
                foreach (var (x, z) in new[]
                {
                    (-9.4f, -6f),
                    (-1.6f, -7f),
                    (4.4f, -7.2f),
                    (13f, 7.2f),
                    (-10.1f, 1.9f),
                })
                    props.At(x, z, turn: x * 20).LotusLantern();
                props.At(8.4f, 8.5f, turn: 8, size: 0.8f).Bridge("#D8584A");
                props.At(-10.9f, 0.8f, turn: 30, size: 1.1f).BambooFountain();
                // Rocks at mirrored x values get opposite turns: x 5 gives 150 and x -5.4 gives
                // -162, so the pair behind the table doesn't look copied.
                foreach (var (x, z, size) in new[]
                {
                    (-9.3f, 6.6f, 0.8f),
                    (-11.6f, 2.9f, 1f),
                    (-11.9f, -1.4f, 1.1f),
                    (10.9f, 2.6f, 1.2f),
                    (12f, 1.4f, 0.9f),
                    (10.6f, -3.6f, 1f),
                    (9.2f, -6.6f, 1f),
                    (5f, 8.9f, 0.7f),
                    (-5.4f, 8.9f, 0.7f),
                })
                    props.At(x, z, turn: x * 30, size).MossyRock();
                // The factor 40 differs from the rocks' 30, so a fern next to a rock doesn't share
                // its turn: x -10.6 gives -424.
                foreach (var (x, z, size) in new[]
                {
                    (-10.6f, 5.6f, 1f),
                    (-12.4f, 3.8f, 1.2f),
                    (11.7f, 4.2f, 1.1f),
                    (9.9f, 1.1f, 0.9f),
                    (12.2f, -1.6f, 1.2f),
                    (-10.4f, -2.2f, 0.9f),
                    (10.2f, -5.2f, 1.1f),
                    (8, -7.6f, 1),
                    (-7.4f, 8.8f, 0.9f),
                    (6.4f, 8.8f, 0.8f),
                })
                    props.At(x, z, turn: x * 40, size).Fern();
            },
            DrawLightEffects = painter =>
            {
                // The edges are darkened before the beams, the mist and the glows, so those lie on
                // top of the darkening.
                painter.DarkenEdges("#2B8A86", strength: 0.8f);
                painter.BroadSunbeams("#FBFFB4", strength: 0.3f);
                painter.MistPatches("#EAF8DC", opacity: 0.17f);
                painter.BrightenTable("#F4FFC0", strength: 0.2f);
                painter.BrightenAroundLights("#FF8A1E", scale: 2.3f, strength: 0.45f);
            },
            Audience =
            [
                new(CreateAppearance("Curly", "Sleepy", "Smirk", "Gi", "StrawHat"),
                    X: -10.4f, Z: 9.9f, Y: -2.1f, Size: 1f),
                new(CreateAppearance("Moss", "Sleepy", "Smirk", "Bathrobe", "StrawHat"),
                    X: 10.9f, Z: 9.9f, Y: -2f, Size: 1f),
            ],
            FarHazeColor = "#D6EEC4/36",
            AudienceHazeColor = "#D6EEC4/22",
            BottomFadeColor = "#0E3440",
        };
}
