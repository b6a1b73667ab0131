/*
 * Describes a wooden training hall at sunset as an Arena object with callbacks for its floor,
 * walls, furniture and light. One WindowLight value is used by both the tablecloth and the floor,
 * so that the sunlight on them agrees. The back wall is made twice, as painted paper and as a
 * wooden frame of props, and the two must keep the same place and nearly the same opening.
 */
namespace Korvu.Arenas;

static partial class ArenaDesigns
{
    /// <summary>
    /// These numbers repeat the back wall's: z 9.4 and a width from -12.8 to 12.8. Eight windows
    /// over 25.6 give 3.2 each, which equals the frame's postSpacing, so change them together. A
    /// ray that leaves the wall at z 9.4 has moved 5.83 in x and dropped 1.97 by the time it
    /// reaches z 0.
    /// </summary>
    static readonly WindowLight SunsetLight = new(WallZ: 9.4f, WallLeft: -12.8f, WallRight: 12.8f, WindowCount: 8,
        WindowBottom: -1, WindowTop: 1.9f, RayDirection: new(0.62f, -0.21f, -1), Color: "#766448");

    /// <summary>
    /// The sun's disc and the glow in DrawLightEffects are both centred on (458, 172), so move them
    /// together. Within the opening, the view outside is painted from far to near: sky, sun, hills,
    /// tower, nearer hills and twigs.
    /// </summary>
    static Arena Dojo() =>
        new()
        {
            TableColors = new(Body: "#9A5632", Highlight: "#F2B272", Side: "#54283A", Metal: "#FFC956",
                Rope: ("#B98A58", "#EBCB92")),
            TableCloth = new(CenterColor: "#CFDC80", MainColor: "#A2C264", OuterColor: "#6C9C5A", LineColor: "#FFF3C4",
                BorderColor: "#4C5A3C", BorderMarkColor: "#FFF3C4", ClothPainter.PatchedStrawMats,
                ClothPainter.StitchMark, WindowLight: SunsetLight),
            DrawGround = ground => ground.Planks("#B06A40", "#C98450", "#3A2628", plankWidth: 1.5f)
                .WornFloorAroundTable("#FFD9A0").Sunlight(SunsetLight)
                .TableShadow("#3A1236", strength: 0.55f),
            DrawBackground = painter =>
                painter.PaperWall(wallZ: 9.4f, opening: (-9.5f, -6.5f), paperColor: "#FFC878/48", outside =>
                    outside
                        .VerticalGradient(topY: 0, bottomY: 300, "#F2684A", "#FF9E4E", "#FFD680")
                        .Glow(458, 176, radius: 420, "#FFFAD8", "#FFE08A/70", "#FFB050/0")
                        .Disc(458, 172, radius: 44, "#FFFDF0", "#FFF2B0")
                        .Hills(236, height: 60, "#E07A50", seed: 4)
                        .Tower(512, 262, scale: 0.62f, "#B8504E")
                        .Hills(262, height: 40, "#A84E50", seed: 9)
                        .Twig(1480, 12, scale: 1.1f, "#7A2E3C")
                        .Twig(1720, 110, scale: 0.9f, "#7A2E3C")
                        .Twig(40, 60, scale: -0.95f, "#7A2E3C")
                ),
            AddPropsAroundTable = props =>
            {
                // The frame's opening, -9.3 to -6.6, is slightly narrower than the painted one,
                // -9.5 to -6.5, so the wood covers the edges of the cut paper.
                props.At(0, 9.4f)
                    .PaperWallFrame(from: -12.8f, to: 12.8f, postSpacing: 3.2f, woodColor: "#A05C38",
                        barColor: "#FFCF90", opening: (-9.3f, -6.6f), partBehindFighters: (-6, 6));
                // The side walls stand just inside the ends of the back wall. Half their length,
                // 7, added to z 2.4 gives 9.4, where the back wall is.
                foreach (var x in new[] { -12.7f, 12.7f })
                    props.At(x, 2.4f).SideWall(length: 14, woodColor: "#7A4030", beamColor: "#5A2C2E");
                props.At(-11, 8.5f).Cabinet(width: 2.7f, height: 1.1f, "#A85E38");
                // The trophies stand on the cabinet, which reaches from x -12.35 to -9.65. Their y
                // is a fixed number, so it has to be adjusted if the cabinet's height changes.
                foreach (var (x, size, metalColor) in new[] { (-11.9f, 0.8f, "#FFCB4E"), (-11, 1.15f, "#FFCB4E"),
                    (-10.1f, 0.7f, "#D9E2F0") })
                    props.At(x, 8.4f, y: -0.5f).Trophy(size, metalColor);
                props.At(11, 7.2f, turn: 14).Drum(radius: 1.25f, "#B8443A");
                props.At(-10.7f, 5.6f, turn: 10).Cushions("#D8543E", "#E8B04A", "#3F79A8");
                props.At(-9.6f, 6.6f, turn: -16).Cushions("#5E8A4A", "#C8443E");
                props.At(10.7f, 2.2f, turn: 14).Bed(blanketColor: "#4A7DB8", sheetColor: "#F2D9A0");
                props.At(9.6f, -1.4f, turn: -10).TeaTray();
                // The turns are chosen by hand, in both directions, so the pairs look casually
                // dropped though they share one z.
                foreach (var (x, turn, strapColor) in new[] { (-3.4f, 6, "#D8543E"), (-1.9f, -5, "#3F79A8"),
                    (2.6f, 12, "#5E8A4A") })
                    props.At(x, -7.1f, turn).Sandals(strapColor);
            },
            TowardsLight = new(-0.4f, 0.8f, 0.35f),
            UnlitSideColor = new(0.7f, 0.52f, 0.62f),
            RimLightColor = new(0.5f, 0.26f, 0.1f),
            DimAreaTint = new(0.88f, 0.65f, 0.61f),
            LitAreaTint = new(1.14f, 1.02f, 0.86f),
            PaintLightMask = mask =>
                mask.Spot(960, 170, radius: 1100, strength: 0.8f)
                    .Spot(900, 420, radius: 860, strength: 0.9f)
                    .Spot(190, 560, radius: 360, strength: 0.6f)
                    .Spot(1560, 240, radius: 380, strength: 0.9f)
                    .Spot(1800, 500, radius: 300, strength: 0.6f),
            DrawLightEffects = painter =>
                painter.Glow(458, 172, radius: 420, "#FFD98A/60", "#FF9A48/18", "#FF8A40/0")
                    .SunbeamsFrom(400, 100, length: 1000, "#FFDC94/44", (-10, 60), (70, 34), (128, 70))
                    .SteamCurls(1822, 552, size: 60),
            BottomFadeColor = "#2A0A24",
        };
}
