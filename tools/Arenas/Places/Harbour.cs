namespace Korvu.Arenas;

static partial class Places
{
    /// <summary>A quay at night, lit by lanterns.</summary>
    static Arena Harbour() =>
        new()
        {
            Table = new("#3C4A86", Highlight: "#7F93D8", Shade: "#262B5C", Metal: "#F2B24E",
                Rope: ("#D8A868", "#F6DFAE")),
            Cloth = new("#5FB4D2", "#3A86BC", "#2A5596", LineColor: "#FFC767",
                BorderColor: "#22346F", ClothPainter.StrawMats,
                ClothPainter.WaveMark, MarkColor: "#FFCE7A"),
            TowardsSun = new(-0.5f, 0.8f, -0.3f),
            ShadeColor = new(0.46f, 0.5f, 0.86f),
            RimColor = new(1, 0.62f, 0.28f),
            ShadowColor = new(0.42f, 0.42f, 0.66f),
            Ground = ground => ground.Planks("#5C5492", "#77669E", "#241E50", width: 0.97f).ClearBehind(9)
                .TableShadow("#120E38", 0.7f),
            Background = painter =>
                painter.VerticalGradient(0, 230, "#1E2162", "#4A3F94", "#B46C98")
                    .Stars(130)
                    .Glow(876, 50, 280, "#FFF2C8/45", "#C8A0E0/14", "#C8A0E0/0")
                    .Disc(876, 50, 42, "#FFFBE6", "#FFE3A8")
                    .Clouds(3, "#7A66B8/80", "#4A3F94/40", (1060, 50, 34), (740, 84, 26), (1390, 40, 40))
                    .Sea(196, 330, "#6C6FC4", "#3F57A8", "#24408A"),
            FarProps = props =>
            {
                Props OnWater(float x, float z, float turn, float size, float height = 0) =>
                    props.At(x, z, turn, size, -2.4f - (z - 8) * 0.3f + height);
                OnWater(-7.2f, 16, 12, 1.0f).Boat("#B8504E", "#F0743E");
                OnWater(5.6f, 19, -10, 1.0f).Boat("#4A7DB8", "#58A6B8");
                OnWater(-16, 22, 14, 1.1f).Boat("#7A55A0", "#E0A24A");
                OnWater(16, 21, -14, 1.1f).Boat("#B05868", "#D4605A");
                OnWater(-2.6f, 27, 4, 1.1f).Boat("#5573A8", "#F0B95C");
                for (var i = 0; i < 15; i++)
                    OnWater(-30 + i * 4.3f, 40 + (i % 3) * 1.8f, 0, 1.1f, i % 3 * 0.5f)
                        .House(3.8f, 3, 2.2f + i % 3 * 0.8f, "#7C78B8", i % 2 == 0 ? "#4C5CA6" : "#6A509E",
                            "#35306A", "#FFC765", glows: true);
                OnWater(9, 39, 0, 1.2f).Pagoda(3, "#8A80C0", "#4A5AA6", "#C05060", glows: true);
            },
            FarHaze = "#4A3F98/46",
            BehindAudience = painter => painter.VerticalGradient(120, 290, "#C070A0/0", "#A060A8/24", "#3A3488/10")
                .Lamplight("#FFA24A", 1.6f, 0.5f),
            Audience = Townsfolk,
            AudienceHaze = "#4A3A8C/40",
            NearProps = props =>
            {
                props.At(0, 0).RopeFence(new(-16, 0, 8.7f), new(16, 0, 8.7f), 17, "#4B4A86", "#FFC45A");
                props.At(0, 0).LanternRope(new(-11.4f, 3.1f, 7.6f), new(0.1f, 3.1f, 8.6f), 0.85f, 7, 0.62f,
                    "#FF9A48", "#FFC95C", "#FF7458");
                props.At(0, 0).LanternRope(new(0.1f, 3.1f, 8.6f), new(11.6f, 3.1f, 7.6f), 0.85f, 7, 0.62f,
                    "#FF9A48", "#FFC95C", "#FF7458");
                foreach (var (x, z) in new[] { (-11.4f, 7.6f), (0.1f, 8.6f), (11.6f, 7.6f) })
                    props.At(x, z).Pole(new(0, 2.4f, 0), 0.12f, 4.8f, "#4B4A86");
                props.At(-9.9f, 3.3f, 8, 1).Crate(1.3f, "#9A7494");
                props.At(-11.2f, 4, -12, 1).Crate(1.2f, "#8A6A88");
                props.At(-10.4f, 3.6f, 20, 1, -0.3f).Crate(0.9f, "#A37C98");
                props.At(9.9f, 2.4f).Barrel("#9A6480");
                props.At(10.9f, 3.2f).Barrel("#7A5580");
                props.At(11f, 1.6f).Barrel("#8A5A78");
                props.At(9.9f, 2.4f, y: -0.4f).PaperLantern(new(0, 0.45f, 0), 0.75f, "#FFB04A");
                props.At(-10.4f, 3.6f, y: 0.6f).PaperLantern(new(0, 0.4f, 0), 0.7f, "#FF9A48");
                props.At(-10.9f, -1.4f).StoneLantern(glows: true);
                props.At(10.6f, -3.6f, 0, 1.1f).StoneLantern(glows: true);
            },
            DimColor = new(0.46f, 0.47f, 0.76f),
            LitColor = new(1.1f, 0.98f, 0.98f),
            PaintLightMask = mask =>
                mask.Spot(960, 400, 720, 0.95f)
                    .Spot(960, 240, 980, 0.6f)
                    .Spot(190, 560, 330, 0.8f)
                    .Spot(230, 300, 300, 0.9f)
                    .Spot(1660, 330, 330, 0.9f)
                    .Spot(1760, 760, 300, 0.55f),
            LightEffects = painter => painter.Lamplight("#FFA24A", 2.3f, 0.42f),
            BottomColor = "#0E0B34",
        };
}
