/*
 * Describes a harbour at night as an Arena object with callbacks for the pier, the painted sea, a
 * distant town and lantern-lit props. Boats and buildings are real props in front of a painted
 * sea, so a local function lowers them with distance to make them fit the picture. The audience is
 * the shared Townsfolk array, standing beyond the planks and the rope fence. Nothing is drawn
 * until the stored callbacks run.
 */
namespace Korvu.Arenas;

static partial class ArenaDesigns
{
    /// <summary>
    /// The planks are erased beyond z 9, so the fence at z 8.7 stands just inside the pier's edge
    /// and the spectators, at z 10.1 and more, behind it. Without the erasing, planks would cover
    /// the painted sea.
    /// </summary>
    static Arena Harbour() =>
        new()
        {
            TableColors = new(Body: "#3C4A86", Highlight: "#7F93D8", Side: "#262B5C", Metal: "#F2B24E",
                Rope: ("#D8A868", "#F6DFAE")),
            TableCloth = new(CenterColor: "#5FB4D2", MainColor: "#3A86BC", OuterColor: "#2A5596", LineColor: "#FFC767",
                BorderColor: "#22346F", BorderMarkColor: "#FFC767", ClothPainter.StrawMats, ClothPainter.WaveMark),
            TowardsLight = new(-0.5f, 0.8f, -0.3f),
            UnlitSideColor = new(0.46f, 0.5f, 0.86f),
            RimLightColor = new(1, 0.62f, 0.28f),
            CastShadowColor = new(0.42f, 0.42f, 0.66f),
            DrawGround = ground => ground.Planks("#5C5492", "#77669E", "#241E50", plankWidth: 0.97f)
                .EraseFartherThan(z: 9)
                .TableShadow("#120E38", strength: 0.7f),
            DrawBackground = painter =>
                painter.VerticalGradient(0, 230, "#1E2162", "#4A3F94", "#B46C98")
                    .Stars(130)
                    .Glow(876, 50, 280, "#FFF2C8/45", "#C8A0E0/14", "#C8A0E0/0")
                    .Disc(876, 50, 42, "#FFFBE6", "#FFE3A8")
                    .Clouds(seed: 3, "#7A66B8/80", "#4A3F94/40", (1060, 50, 34), (740, 84, 26), (1390, 40, 40))
                    .Sea(horizonY: 196, shoreY: 330, "#6C6FC4", "#3F57A8", "#24408A"),
            AddFarProps = props =>
            {
                // The height falls by 0.3 for each unit of z: -2.4 at z 8, -4.8 at z 16 and -12 at
                // z 40. The slope fits the painted sea, so changing the sea's horizon or shore
                // means checking these numbers too.
                Props OnWater(float x, float z, float turn, float size, float heightAboveWater = 0)
                {
                    // At this height, props seem to float on the painted sea.
                    var waterY = -2.4f - (z - 8) * 0.3f;
                    // The arguments are passed by position, with the height last, after turn and
                    // size.
                    return props.At(x, z, turn, size, waterY + heightAboveWater);
                }

                // Each boat gives just its place on the water; its height follows from z, so it
                // can be moved without other changes.
                OnWater(-7.2f, 16, turn: 12, size: 1).Boat("#B8504E", "#F0743E");
                OnWater(5.6f, 19, turn: -10, size: 1).Boat("#4A7DB8", "#58A6B8");
                OnWater(-16, 22, turn: 14, size: 1.1f).Boat("#7A55A0", "#E0A24A");
                OnWater(16, 21, turn: -14, size: 1.1f).Boat("#B05868", "#D4605A");
                OnWater(-2.6f, 27, turn: 4, size: 1.1f).Boat("#5573A8", "#F0B95C");
                // Fifteen houses run from x -30 to 30.2. Depth, lift and height repeat every three
                // houses and roof colours every two, so a combination returns after six. For i =
                // 4, x is -12.8, z 41.8, the lift 0.5, the height 3 and the roof #4C5CA6. The lift
                // nearly cancels the water's slope: the three rows stand at about -12, -12.04 and
                // -12.08.
                for (var i = 0; i < 15; i++)
                    OnWater(-30 + i * 4.3f, 40 + (i % 3) * 1.8f, turn: 0, size: 1.1f, heightAboveWater: i % 3 * 0.5f)
                        .House(width: 3.8f, depth: 3, height: 2.2f + i % 3 * 0.8f, wallColor: "#7C78B8",
                            roofColor: i % 2 == 0 ? "#4C5CA6" : "#6A509E", beamColor: "#35306A",
                            windowColor: "#FFC765", glows: true);
                // At z 39 it stands in front of the nearest row of houses, which is at z 40.
                OnWater(9, 39, turn: 0, size: 1.2f)
                    .Pagoda(floorCount: 3, wallColor: "#8A80C0", roofColor: "#4A5AA6", beamColor: "#C05060",
                        glows: true);
            },
            FarHazeColor = "#4A3F98/46",
            DrawHazeBehindAudience = painter =>
                painter.VerticalGradient(120, 290, "#C070A0/0", "#A060A8/24", "#3A3488/10")
                    .BrightenAroundLights("#FFA24A", scale: 1.6f, strength: 0.5f),
            Audience = Townsfolk,
            AudienceHazeColor = "#4A3A8C/40",
            AddPropsAroundTable = props =>
            {
                props.At(0, 0)
                    .RopeFence(new(-16, 0, 8.7f), new(16, 0, 8.7f), postCount: 17, "#4B4A86", "#FFC45A");
                // Ends at (0.1, 3.1, 8.6), where the next rope begins, so the two look like one
                // garland. Its ends share their x and z with the poles below.
                props.At(0, 0).LanternRope(new(-11.4f, 3.1f, 7.6f), new(0.1f, 3.1f, 8.6f),
                    sag: 0.85f, count: 7, size: 0.62f, "#FF9A48", "#FFC95C", "#FF7458");
                props.At(0, 0).LanternRope(new(0.1f, 3.1f, 8.6f), new(11.6f, 3.1f, 7.6f),
                    sag: 0.85f, count: 7, size: 0.62f, "#FF9A48", "#FFC95C", "#FF7458");
                // One pole for each end of the ropes, including the shared one. The offset 2.4 is
                // half the height 4.8, so keep that ratio when changing the height.
                foreach (var (x, z) in new[] { (-11.4f, 7.6f), (0.1f, 8.6f), (11.6f, 7.6f) })
                    props.At(x, z).Cylinder(new(0, 2.4f, 0), radius: 0.12f, height: 4.8f, "#4B4A86");
                props.At(-9.9f, 3.3f, turn: 8).Crate(1.3f, "#9A7494");
                props.At(-11.2f, 4, turn: -12).Crate(1.2f, "#8A6A88");
                // Lifted by 1.3, the size of the first crate, so that it lies on top. A different
                // size there needs the same change here.
                props.At(-10.4f, 3.6f, turn: 20, y: ArenaLayout.GroundY + 1.3f).Crate(0.9f, "#A37C98");
                props.At(9.9f, 2.4f).Barrel("#9A6480");
                props.At(10.9f, 3.2f).Barrel("#7A5580");
                props.At(11f, 1.6f).Barrel("#8A5A78");
                // Shares its x and z with the first barrel, so that it hangs right above it.
                props.At(9.9f, 2.4f).PaperLantern(new(0, 1.65f, 0), 0.75f, "#FFB04A");
                // Uses the top crate's x and z. The pile reaches 1.3 + 0.9 = 2.2, so the offset
                // 2.6 puts the lantern above it.
                props.At(-10.4f, 3.6f).PaperLantern(new(0, 2.6f, 0), 0.7f, "#FF9A48");
                props.At(-10.9f, -1.4f).StoneLantern(glows: true);
                props.At(10.6f, -3.6f, size: 1.1f).StoneLantern(glows: true);
            },
            DimAreaTint = new(0.46f, 0.47f, 0.76f),
            LitAreaTint = new(1.1f, 0.98f, 0.98f),
            PaintLightMask = mask =>
                mask.Spot(960, 400, radius: 720, strength: 0.95f)
                    .Spot(960, 240, radius: 980, strength: 0.6f)
                    .Spot(190, 560, radius: 330, strength: 0.8f)
                    .Spot(230, 300, radius: 300, strength: 0.9f)
                    .Spot(1660, 330, radius: 330, strength: 0.9f)
                    .Spot(1760, 760, radius: 300, strength: 0.55f),
            DrawLightEffects = painter => painter.BrightenAroundLights("#FFA24A", scale: 2.3f, strength: 0.42f),
            BottomFadeColor = "#0E0B34",
        };
}
