/*
 * Describes a worktop with oversized food and two huge cooks behind it as an Arena object. The
 * cooks are spectators, enlarged to about three times the usual size and set low and far back,
 * while their paws are separate props at the edge of the worktop. Rails, ladles and order slips
 * hang in the distance, and steam is painted both behind the table props and as a light effect.
 * The callbacks are stored here and run when the arena is drawn.
 */
namespace Korvu.Arenas;

static partial class ArenaDesigns
{
    /// <summary>The table of the match stands on a worktop in the kitchen of two giants.</summary>
    static Arena Kitchen() =>
        new()
        {
            TableColors = new("#D08A44", Highlight: "#FFE09A", Side: "#8A4A34", Metal: "#D8443C",
                Rope: ("#C07A3C", "#FFDC94")),
            DecorateTableEdge = (props, _) => props.WovenTableSide(lightColor: "#FFDC94", darkColor: "#C07A3C"),
            TableCloth = new(
                CenterColor: "#FFFBEE",
                MainColor: "#FFF0D4",
                OuterColor: "#F6D2AC",
                LineColor: "#E0483C",
                BorderColor: "#E0483C",
                BorderMarkColor: "#FFF6E4",
                DrawPattern: ClothPainter.CrossedStripes,
                DrawBorderMark: ClothPainter.CheckerboardMark,
                CrestIcon: "noodles"),
            TowardsLight = new(-0.5f, 0.82f, -0.05f),
            UnlitSideColor = new(0.74f, 0.5f, 0.52f),
            RimLightColor = new(0.7f, 0.42f, 0.16f),
            CastShadowColor = new(0.62f, 0.4f, 0.44f),
            DrawGround = ground => ground.KitchenWorktop().TableShadow("#3C1630", strength: 0.45f),
            DrawBackground = painter =>
            {
                // The tiles come first, as they fill the wall; the haze after them warms the upper
                // left.
                painter.TiledWall("#2F8C88", lightColor: "#5FB8A8", darkColor: "#1F5F6A");
                painter.Haze(420, -40, radius: 760, "#FFE9A8", opacity: 0.6f);
            },
            AddFarProps = props =>
            {
                // The rail's height is -3 + 4.55 = 1.55, the same y as the ladles and slips below.
                // Move all of them together, or they no longer hang from it.
                props.At(0, 15, y: -3).Box(at: new(0, 4.55f, 0), size: new(40, 0.16f, 0.16f), "#E0A04A");
                // Handles are shortest in the middle, 0.2 at x -2 and 2, and grow to 1 at x 7 and
                // 1.7 at x -12.9, which keeps the centre open. Their z, 14.8, is slightly nearer
                // than the rail's 15.
                foreach (var (x, handleLength) in new[]
                {
                    (-14.6f, 1.2f),
                    (-12.9f, 1.7f),
                    (-5.2f, 0.6f),
                    (-3.6f, 0.35f),
                    (-2f, 0.2f),
                    (2f, 0.2f),
                    (3.6f, 0.35f),
                    (5.2f, 0.6f),
                    (7f, 1f),
                })
                    props.At(x, 14.8f, size: 1.25f, y: 1.55f).HangingLadle(handleLength);
                // The slips fill gaps between the ladles, a little in front of them at z 14.7. The
                // small factor gives slight turns: x 0.5 gives 1.5 and x -7.7 gives -23.1.
                foreach (var x in new[] { -7.7f, -6.7f, -0.5f, 0.5f, 8.6f, 9.6f })
                    props.At(x, 14.7f, turn: x * 3, y: 1.55f).OrderSlip();
            },
            DrawHazeBehindAudience = painter =>
                painter.MistBand(topY: 60, bottomY: 330, "#FFF0D2", opacity: 0.42f),
            DrawSceneryInFrontOfAudience = painter =>
                painter.Steam(seed: 9, (960, 280, 170, 0.5f), (720, 280, 130, 0.5f), (1200, 280, 130, 0.5f)),
            AddPropsAroundTable = props =>
            {
                props.At(-11.4f, 4.6f, turn: 10, size: 1.15f).NoodleBowl();
                // The pots don't carry their steam with them: it is painted in DrawLightEffects at
                // fixed places in the picture.
                props.At(-14.4f, 8.3f).Pot(radius: 1.5f, height: 2.6f, "#D8743C");
                props.At(-5.9f, 8.6f, size: 0.8f).Pot(radius: 1.2f, height: 2f, "#D8743C");
                props.At(6.3f, 8.8f, size: 0.8f).Pot(radius: 1.3f, height: 2.3f, "#5A9AA8");
                props.At(12.2f, 5.6f, turn: -12).SoySauceBottle();
                props.At(9.9f, 6.4f).BowlStack();
                props.At(10.7f, 2.1f, turn: -20).FishCakeSlice();
                props.At(11.7f, 0.9f, turn: 20, size: 0.9f).FishCakeSlice();
                props.At(10.9f, -1.2f, size: 1.1f).Garlic();
                props.At(12f, -0.6f, size: 0.9f).Garlic();
                // Belongs to the cook at X -9.4, and the next pair to the one at X 12.9. A cook
                // who is moved or recoloured needs the same change to the paws, as nothing links
                // them.
                props.At(-8.35f, 9.3f).GiantPaws("#D9863E");
                props.At(11.5f, 9.3f).GiantPaws("#FBF3EA");
                props.At(-10.9f, 0.2f, turn: 24).SpringOnions();
                props.At(10.4f, -5.4f, turn: -30).SpringOnions();
            },
            DrawLightEffects = painter =>
            {
                painter.BroadSunbeams("#FFE7A0", strength: 0.18f);
                painter.BrightenTable("#FFE2A0", strength: 0.24f);
                // These are picture coordinates: 576 and 1366 lie on either side of 960, as the
                // pots at x -5.9 and 6.3 lie on either side of 0. After moving a pot, move its
                // steam by hand.
                painter.Steam(seed: 3, (110, 190, 120, 0.9f), (230, 200, 100, 0.8f),
                    (576, 200, 84, 0.9f), (1366, 190, 90, 0.9f));
            },
            Audience =
            [
                new(CreateAppearance("Caramel", "Starry", "Grin", "Apron", hat: "", "Bandana"),
                    X: -9.4f, Z: 13.4f, Y: -5.1f, Size: 3f, HasChefHat: true),
                new(CreateAppearance("Patchwork", "Bright", "TongueOut", "Apron"),
                    X: 12.9f, Z: 13.6f, Y: -5.3f, Size: 2.8f, HasChefHat: true),
            ],
            FarHazeColor = "#FFE2B4/14",
            AudienceHazeColor = "#FFE2B4/12",
            BottomFadeColor = "#3C1630",
        };
}
