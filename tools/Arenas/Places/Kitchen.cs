namespace Korvu.Arenas;

static partial class Places
{
    /// <summary>
    /// The kitchen of two giants who cook noodles. The table stands on their worktop and looks like a bamboo steamer.
    /// </summary>
    static Arena Kitchen() =>
        new()
        {
            Table = new("#D08A44", Highlight: "#FFE09A", Shade: "#8A4A34", Metal: "#D8443C",
                Rope: ("#C07A3C", "#FFDC94")),
            TableSide = (props, _) => props.WovenSide("#FFDC94", "#C07A3C"),
            Cloth = new(
                "#FFFBEE",
                "#FFF0D4",
                "#F6D2AC",
                LineColor: "#E0483C",
                BorderColor: "#E0483C",
                ClothPainter.CrossedStripes,
                ClothPainter.CheckerboardMark,
                "noodles",
                MarkColor: "#FFF6E4"),
            TowardsSun = new(-0.5f, 0.82f, -0.05f),
            ShadeColor = new(0.74f, 0.5f, 0.52f),
            RimColor = new(0.7f, 0.42f, 0.16f),
            ShadowColor = new(0.62f, 0.4f, 0.44f),
            Ground = ground => ground.Worktop().TableShadow("#3C1630", 0.45f),
            Background = painter =>
            {
                painter.TiledWall("#2F8C88", "#5FB8A8", "#1F5F6A");
                painter.Haze(420, -40, 760, "#FFE9A8", 0.6f);
            },
            FarProps = props =>
            {
                props.At(0, 15, 0, 1, -3).Box(new(0, 4.55f, 0), new(40, 0.16f, 0.16f), "#E0A04A");
                foreach (var (x, length) in new[]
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
                    props.At(x, 14.8f, 0, 1.25f, 1.55f).Ladle(length);
                foreach (var x in new[] { -7.7f, -6.7f, -0.5f, 0.5f, 8.6f, 9.6f })
                    props.At(x, 14.7f, x * 3, 1, 1.55f).OrderSlip();
            },
            BehindAudience = painter =>
            {
                painter.Lamplight("#FFB04A", 1.5f, 0.35f);
                painter.MistBand(60, 330, "#FFF0D2", 0.42f);
            },
            InFrontOfAudience = painter =>
                painter.Steam(9, (960, 280, 170, 0.5f), (720, 280, 130, 0.5f), (1200, 280, 130, 0.5f)),
            NearProps = props =>
            {
                props.At(-11.4f, 4.6f, 10, 1.15f).NoodleBowl();
                props.At(-14.4f, 8.3f).Pot(1.5f, 2.6f, "#D8743C");
                props.At(-5.9f, 8.6f, 0, 0.8f).Pot(1.2f, 2f, "#D8743C");
                props.At(6.3f, 8.8f, 0, 0.8f).Pot(1.3f, 2.3f, "#5A9AA8");
                props.At(12.2f, 5.6f, -12).SoyBottle();
                props.At(9.9f, 6.4f).BowlStack();
                props.At(10.7f, 2.1f, -20).Naruto();
                props.At(11.7f, 0.9f, 20, 0.9f).Naruto();
                props.At(10.9f, -1.2f, 0, 1.1f).Garlic();
                props.At(12f, -0.6f, 0, 0.9f).Garlic();
                props.At(-8.35f, 9.3f).GiantPaws("#D9863E");
                props.At(11.5f, 9.3f).GiantPaws("#FBF3EA");
                props.At(-10.9f, 0.2f, 24).SpringOnions();
                props.At(10.4f, -5.4f, -30).SpringOnions();
            },
            LightEffects = painter =>
            {
                painter.BroadSunbeams("#FFE7A0", 0.18f);
                painter.BrightenTable("#FFE2A0", 0.24f);
                painter.Steam(3, (110, 190, 120, 0.9f), (230, 200, 100, 0.8f),
                    (576, 200, 84, 0.9f), (1366, 190, 90, 0.9f));
                painter.Lamplight("#FFB04A", 2.3f, 0.45f);
            },
            Audience =
            [
                new(CreateAppearance("Caramel", "Starry", "Grin", "Apron", "", "Bandana"), -9.4f, 13.4f,
                    -5.1f, 3f, IsCook: true),
                new(CreateAppearance("Patchwork", "Bright", "TongueOut", "Apron"), 12.9f, 13.6f,
                    -5.3f, 2.8f, IsCook: true),
            ],
            FarHaze = "#FFE2B4/14",
            AudienceHaze = "#FFE2B4/12",
            BottomColor = "#3C1630",
        };
}
