/*
 * Describes a sunny beach as an Arena object whose callbacks paint the sky and the sea, place
 * boats and beach props, and hang flags. The callbacks run when the arena is drawn, not when the
 * method is called. In each chain of painter calls, later steps cover earlier ones, so the sky
 * comes before the clouds and the sea before its glitter.
 */
namespace Korvu.Arenas;

static partial class ArenaDesigns
{
    /// <summary>
    /// The sky's gradient ends at y 110, just past the sea's horizon at 108, so no gap shows
    /// between them. The glitter, from 118 to 280, stays within the sea, which ends at 320. The two
    /// flag ropes meet at (0, 5.7, 8.4), so move that point in both.
    /// </summary>
    static Arena Beach() =>
        new()
        {
            TableColors = new(Body: "#FFF4E0", Highlight: "#FFFFFF", Side: "#3FA9B8", Metal: "#FFC94A",
                Rope: ("#D8A868", "#FFF0C8"), StripeColor: "#F2604C"),
            TableCloth = new(CenterColor: "#CFF7E6", MainColor: "#9BE6DA", OuterColor: "#62C8CC", LineColor: "#FFFFFF",
                BorderColor: "#2F9DB0", BorderMarkColor: "#FFFFFF", ClothPainter.Towel, ClothPainter.WaveMark),
            DrawGround = ground => ground.Sand("#FFF2CC", "#FDE2A4", "#F8CE88").PawPrints("#D99A58").Surf(shoreZ: 6.2f)
                .TableShadow("#A85A5A", strength: 0.4f),
            DrawBackground = painter =>
                painter.VerticalGradient(topY: -10, bottomY: 110, "#4FB8F0", "#A8E4F8", "#EAFBF4")
                    .Clouds(seed: 5, "#FFFFFF", "#D8F0FA", (300, 74, 60), (500, 104, 30), (760, 88, 40),
                        (1180, 70, 66), (1400, 100, 34), (1620, 84, 54))
                    .Gulls((620, 60, 17), (674, 42, 12), (1330, 56, 15))
                    .Sea(horizonY: 108, shoreY: 320, "#2F9FD8", "#38C4D6", "#7FE8D8")
                    .Glitter(count: 70, topY: 118, bottomY: 280),
            AddFarProps = props =>
            {
                // AtSea takes no height, unlike the raised melon below, so these props rely on it
                // to put them on the water.
                props.AtSea(-13, 46, size: 1.5f).Islet();
                props.AtSea(19, 50, size: 2).Islet();
                props.AtSea(-15, 32, size: 0.8f).SailingBoat("#FFFFFF", "#F2604C");
                props.AtSea(9, 46, size: 0.8f).SailingBoat("#FFE07A", "#FFFFFF");
                props.AtSea(-3, 52, size: 0.8f).SailingBoat("#FFFFFF", "#58B8C8");
            },
            AddPropsAroundTable = props =>
            {
                props.At(-8.5f, 6.3f, turn: 8, size: 1.15f).SandDojo();
                props.At(-11.3f, 3.4f, size: 1.1f).Parasol("#F2604C", "#FFF8EA", tilt: -10);
                props.At(12, 2.4f, size: 1.15f).Parasol("#FFC63E", "#FFF8EA", tilt: 10);
                props.At(10.7f, 5.9f, turn: -10, size: 0.9f).MarketStall("#58B8C8", "#FFF8EA");
                // This melon and the next two form the base of a pile; their average position is
                // about x 9.9 and z 1.
                props.At(9.4f, 1.2f).Melon(radius: 0.62f);
                props.At(10.5f, 1.7f).Melon(radius: 0.7f);
                props.At(9.9f, 0.2f).Melon(radius: 0.55f);
                // Rests on the three melons above: it sits at their middle, raised by 0.8 from the
                // ground. Moving or resizing them means adjusting this one as well.
                props.At(9.9f, 1, y: ArenaLayout.GroundY + 0.8f).Melon(radius: 0.55f);
                props.At(-9.7f, 2.6f).Melon(radius: 0.6f);
                props.At(9.3f, -1.6f, turn: 20).HalfMelon(radius: 0.7f);
                props.At(-10.4f, 1.7f, turn: -20).HalfMelon(radius: 0.6f);
                props.At(5.4f, -6.9f)
                    .BeachBall(radius: 0.62f, "#F2604C", "#FFF8EA", "#FFC63E", "#FFF8EA", "#3FA9C8", "#FFF8EA");
            },
            AddHangingProps = props =>
                props.At(0, 0)
                    .FlagRope(new(-16, 3.7f, 7.4f), new(0, 5.7f, 8.4f), sag: 0.55f, count: 18,
                        "#F2604C", "#FFC63E", "#FFFFFF", "#3FA9C8")
                    .FlagRope(new(0, 5.7f, 8.4f), new(16, 3.7f, 7.4f), sag: 0.55f, count: 18,
                        "#FFC63E", "#FFFFFF", "#3FA9C8", "#F2604C"),
            TowardsLight = new(-0.45f, 0.9f, -0.1f),
            UnlitSideColor = new(0.72f, 0.66f, 0.84f),
            RimLightColor = new(0.4f, 0.4f, 0.3f),
            FarHazeColor = "#BFEFF2/26",
            DrawLightEffects = painter => painter.Glow(560, -60, radius: 700, "#FFFFE8/50", "#FFF6C8/16", "#FFF6C8/0"),
            BottomFadeColor = "#C8845A",
            CornerFadeColor = "#0A5A88/24",
        };
}
