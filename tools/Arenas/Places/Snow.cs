namespace Korvu.Arenas;

static partial class Places
{
    /// <summary>The snowy roof of a mountain temple at sunrise, with its bell.</summary>
    static Arena Snow() =>
        new()
        {
            Table = new("#B4343F", Lit: "#FF9C86", Deep: "#6C1F40", Metal: "#FFCB5C", Rope: ("#D8A868", "#F6DFAE")),
            Side = (props, timber) => props.RopeAndStuds(timber).Icicles(),
            Cloth = new(
                "#FFFFFF",
                "#DCE5FA",
                "#AEBFEC",
                Line: "#D23C48",
                Border: "#C23A4A",
                Weaves.Quilt,
                Weaves.Peak,
                "snowflake-2",
                Ornament: "#FFE6D8"),
            Sun = new(-0.6f, 0.72f, 0.05f),
            Shade = new(0.66f, 0.64f, 0.92f),
            Rim = new(0.3f, 0.17f, 0.14f),
            Shadow = new(0.62f, 0.64f, 0.9f),
            Ground = g => g.SnowyRoof().Shadow("#3A3A86", 0.45f),
            Sky = c =>
            {
                c.Sky(220, "#6A8CDC", "#B9A6E6", "#FFAFA8", "#FFD596");
                c.Haze(1010, 130, 620, "#FFEBB0", 0.95f);
                c.Disc(1010, 108, 58, "#FFFFFA", "#FFF0B8");
                c.Clouds(4, "#FFE9E4", "#F4B9C8", (300, 40, 26), (1330, 36, 30), (1560, 84, 24));
                c.Peak(470, -6, 330, "#FFDDD0", "#8592DA", 3);
                c.Peak(1390, 8, 300, "#FFDACE", "#8894DA", 8);
                c.Peak(700, 70, 230, "#FFF1E4", "#AEB6EA", 5);
                c.Peak(1230, 84, 200, "#FFF1E4", "#B2B9EC", 6);
                c.Peak(120, 40, 330, "#FFE2DC", "#8E9CDC", 4);
                c.Peak(1760, 30, 380, "#FFE2DC", "#8E9CDC", 9);
            },
            Far = b =>
            {
                foreach (
                    var (x, z, s, up) in new[]
                    {
                        (-15.6f, 22f, 1.15f, -9.2f),
                        (13.4f, 27f, 1.1f, -10.2f),
                        (-8.2f, 33f, 0.9f, -9.8f),
                        (20f, 24f, 1.2f, -9.6f),
                    })
                    b.At(x, z, 0, s, up).SnowyPagoda(3);
            },
            Mist = c =>
            {
                c.Lamplight("#FFA24A", 1.5f, 0.35f);
                c.CloudSea(184, "#FFF6EE", "#EBC9DE", 2);
                c.CloudSea(226, "#FFFFFF", "#CFCBF0", 7);
            },
            Near = b =>
            {
                b.At(0, 8).Ridge(36);
                b.At(-7.4f, 8, -24).GoldenDog();
                b.At(11.2f, 8, 24).GoldenDog();
                b.At(-10.5f, 4.7f, -10).TempleBell("#B4343F");
                b.At(10.4f, 2.9f, 18, 1.05f).SnowDog();
                b.At(-7.5f, 6.6f, 0, 0.8f).Brazier();
                b.At(9.4f, 5.9f, 0, 0.95f).Brazier();
                b.At(-14f, 6.8f, 0, 1.2f).SnowyPine();
                b.At(13.5f, 5.2f, 0, 1.25f).SnowyPine();
                b.At(12.4f, 7, 0, 0.9f).SnowyPine();
                foreach (
                    var (x, z, s) in new[]
                    {
                        (-11.6f, 1f, 1.1f),
                        (-10.8f, -0.8f, 0.8f),
                        (11.9f, 0.8f, 1.1f),
                        (-12.6f, 3.6f, 1.2f),
                        (12.8f, 3.4f, 1.2f),
                        (10.9f, -5.2f, 0.9f),
                        (8.2f, 7.1f, 0.7f),
                    })
                    b.At(x, z, x * 31, s).Drift();
            },
            Light = c =>
            {
                c.Sunbeams("#FFE3B8", 0.1f);
                c.Pool("#FFE2C4", 0.12f);
                c.Lamplight("#FFA24A", 2.3f, 0.45f);
            },
            Guests =
            [
                new(Dog("Spotted", "Starry", "Grin", "Hoodie", "Beanie"), -9.0f, 6.6f, -1.2f, 0.95f),
                new(Dog("Ginger", "Wink", "Howl", "Bathrobe", "Beanie"), 10.9f, 7.2f, -1.5f, 0.86f),
            ],
            FarHaze = "#F6D2DC/30",
            GuestHaze = "#F6D2DC/14",
            Edge = "#3A3A86",
        };
}
