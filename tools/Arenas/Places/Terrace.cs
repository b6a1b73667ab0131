/*
 * Describes a terrace above a distant town as one Arena object. Colours and light values are plain
 * data, while the scenery is given as callbacks that run when the holder of the Arena invokes
 * them. Painter callbacks draw flat layers such as sky, hills and haze; props callbacks place
 * models with At, which takes x and z and optionally turn, size and y, followed by the call that
 * builds the model. Larger z lies farther away: the town stands at z 15 to 38, the things around
 * the table below 10. Positions that must match, such as rope ends and banners, are repeated as
 * numbers.
 */
namespace Korvu.Arenas;

static partial class ArenaDesigns
{
    /// <summary>
    /// Each call builds a new Arena. The callbacks capture nothing and take what they need from
    /// their argument, so they keep no state between calls.
    /// </summary>
    static Arena Terrace() =>
        new()
        {
            TableColors = new(Body: "#7C3B5B", Highlight: "#D98873", Side: "#542645", Metal: "#FFC956",
                Rope: ("#D8A868", "#F6DFAE")),
            TableCloth = new(CenterColor: "#FFF3D0", MainColor: "#FFE0A6", OuterColor: "#F6C386", LineColor: "#E2563F",
                BorderColor: "#B9543F", BorderMarkColor: "#E2563F", ClothPainter.StrawMats, ClothPainter.WaveMark),
            TowardsLight = new(-0.55f, 0.8f, -0.12f),
            UnlitSideColor = new(0.68f, 0.54f, 0.78f),
            RimLightColor = new(0.6f, 0.45f, 0.2f),
            CastShadowColor = new(0.62f, 0.47f, 0.66f),
            DrawGround = ground => ground.Garden().TableShadow("#7A3E6A", strength: 0.42f),
            DrawBackground = painter =>
                painter.VerticalGradient(-20, 270, "#6CC3E6", "#B4E4E8", "#FFF4D2")
                    .Glow(420, 0, 620, "#FFFBE0", "#FFF2C4/60", "#FFF2C4/0")
                    .Clouds(seed: 5, "#FFFFFF", "#FFE6D0", (690, 62, 46), (1240, 44, 54), (1010, 92, 30),
                        (380, 96, 38), (1560, 100, 40))
                    .Hills(120, 110, "#B9DCE0/85", seed: 4)
                    .Hills(160, 80, "#CFE3D2/85", seed: 11),
            AddFarProps = props =>
            {
                // Puts the town 7.1 below height 0, so the terrace looks down on it. Each prop
                // adds its own offset: the first house ends up at -7.1 + 1.4 = -5.7.
                const float townY = -7.1f;
                props.At(-7.4f, 17, turn: 14, y: townY + 1.4f).House(5.4f, 3.6f, 2.6f, "#FFF0D2", "#5C7FB0");
                props.At(6.9f, 18, turn: -12, y: townY + 1).House(5.6f, 3.6f, 2.6f, "#FFEBC8", "#4F93A0");
                props.At(-14.6f, 20, turn: 24, y: townY + 0.6f).House(5.4f, 3.6f, 3, "#FFE6BE", "#D0705C");
                props.At(14.8f, 21, turn: -22, y: townY + 0.8f).House(5.4f, 3.6f, 3, "#FFF0D2", "#8672B8");
                props.At(-1.2f, 24, turn: 4, y: townY - 0.6f).House(6, 3.8f, 3, "#FFEED0", "#D0705C");
                // The base goes down to -7.1 - 3 = -10.1, lower than the houses, which takes back
                // part of the height gained from size 1.5.
                props.At(2.9f, 30, size: 1.5f, y: townY - 3)
                    .Pagoda(floorCount: 5, wallColor: "#FFEFD2", roofColor: "#4F8F9C", beamColor: "#C4483E");
                // The rear houses stand at -7.1 - 2 = -9.1, so the ground seems to fall away
                // behind the front row.
                props.At(-10, 30, turn: 10, y: townY - 2).House(6, 3.8f, 3, "#FFEED0", "#5C8FA8");
                props.At(11, 31, turn: -10, y: townY - 2).House(6, 3.8f, 3, "#FFEED0", "#D0705C");
                props.At(-18, 33, turn: 10, size: 1.1f, y: townY - 2).House(6, 3.8f, 3, "#FFEED0", "#8672B8");
                props.At(20, 34, turn: -10, size: 1.1f, y: townY - 2).House(6, 3.8f, 3, "#FFEED0", "#5C8FA8");
                // Trees follow the falling ground by 0.12 per unit of z beyond 16. At z 16 a tree
                // stands at -7.1, at z 38 at -7.1 - 2.64 = -9.74. A tree moved in z therefore
                // needs no new height.
                foreach (var (x, z, isPink) in new[]
                {
                    (-3.6f, 15.5f, true),
                    (2.6f, 16f, false),
                    (11.4f, 16.5f, true),
                    (-11.6f, 16f, false),
                    (-4.6f, 27f, false),
                    (7.4f, 26f, true),
                    (-14, 27f, true),
                    (15.5f, 27f, false),
                    (0.4f, 35f, true),
                    (-8f, 37f, false),
                    (8f, 38f, true),
                })
                    props.At(x, z, size: 1.1f, y: townY - (z - 16) * 0.12f)
                        .Tree(isPink ? "#F08CA6" : "#6FB873", isPink ? "#FFE0E4" : "#D9EE98",
                            height: 2.6f, crownRadius: 2.1f, leafBallCount: 288);
            },
            FarHazeColor = "#FFE9C4/24",
            DrawHazeBehindAudience = painter =>
                painter.VerticalGradient(130, 300, "#FFF3D6/0", "#FFF3D6/35", "#FFF3D6/85"),
            Audience = Townsfolk,
            AudienceHazeColor = "#FFDDB4/20",
            AddPropsAroundTable = props =>
            {
                // At(0, 0) without turn or size lets the end points be read as arena coordinates.
                props.At(0, 0).RopeFence(new(-16, 0, 9.2f), new(16, 0, 9.2f), postCount: 19);
                props.At(0.2f, 9.4f).Gate("#E2523F", width: 4.2f, height: 3.1f);
                // Trees near the table get 560 leaf balls, against 288 in the town, because thin
                // crowns would show at this distance.
                props.At(-12.2f, 6.4f)
                    .Tree("#EE7C9C", "#FFDDE2", height: 2.9f, crownRadius: 2.3f, leafBallCount: 560);
                props.At(11.2f, 6.9f)
                    .Tree("#EE7C9C", "#FFDDE2", height: 2.9f, crownRadius: 2.3f, leafBallCount: 560);
                props.At(-12.6f, 0.4f)
                    .Tree("#F088A4", "#FFE2E6", height: 2.6f, crownRadius: 2.2f, leafBallCount: 560);
                props.At(-8.4f, 4.9f, size: 0.9f).StoneLantern();
                props.At(9.8f, 1.4f, size: 1.05f).StoneLantern();
                props.At(-8.5f, 8.7f, size: 0.8f).Banner("#3F79C9");
                props.At(7.9f, 8.7f, size: 0.8f).Banner("#E2523F");
                // The rope runs from the blue banner at (-8.5, 8.7) to the left side of the gate,
                // which is 0.2 - 4.2 / 2 = -1.9. Move the banner or gate and these points must
                // move too.
                props.At(0, 0)
                    .LanternRope(new(-8.5f, 1.2f, 8.7f), new(-1.9f, 1.25f, 9.3f),
                        sag: 0.45f, count: 4, size: 0.5f, "#FF7A4E", "#FFD05A");
                // Continues from the gate's right side, 0.2 + 4.2 / 2 = 2.3, to the red banner at
                // 7.9, with the two lantern colours swapped.
                props.At(0, 0)
                    .LanternRope(new(2.3f, 1.25f, 9.3f), new(7.9f, 1.2f, 8.7f),
                        sag: 0.45f, count: 4, size: 0.5f, "#FFD05A", "#FF7A4E");
                // The smallest bushes, size 0.6 at z 8.9, stand just in front of the fence at 9.2,
                // one on either side of the gate.
                foreach (var (x, z, size) in new[]
                {
                    (-10.2f, 3.2f, 1f),
                    (-10.9f, 3.6f, 0.8f),
                    (9.9f, 4.6f, 0.9f),
                    (10.9f, 4f, 1f),
                    (11.2f, -0.6f, 1.1f),
                    (11.8f, 0.2f, 0.9f),
                    (-10.6f, -1.6f, 1f),
                    (10.6f, -4.4f, 1.1f),
                    (-3f, 8.9f, 0.6f),
                    (4.6f, 8.9f, 0.6f),
                })
                    props.At(x, z, size: size)
                        .Foliage(new(0, 0.3f, 0), new(1, 0.62f, 0.7f), "#4FA066", "#CFEA86", leafBallCount: 110);
            },
            DrawLightEffects = painter => painter.BroadSunbeams("#FFF2C0", 0.14f).BrightenTable("#FFE9A8", 0.22f),
            BottomFadeColor = "#2C2458",
            CornerFadeColor = "#501450/42",
        };
}
