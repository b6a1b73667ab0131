namespace Korvu.Arenas;

static partial class Places
{
    /// <summary>
    /// A clearing in a bamboo forest, with a stream and stone lanterns. Old masters watch in silence.
    /// </summary>
    static Arena Bamboo() =>
        new()
        {
            Table = new("#2C5C54", Lit: "#E6CC78", Deep: "#1E4046", Metal: "#F0C765", Rope: ("#C98A58", "#F6DFAE")),
            Side = (props, _) => props.Canes("#A9A858", "#6C8A48"),
            Cloth = new(
                "#74B894",
                "#4A967E",
                "#2E6B66",
                Line: "#F3E3A0",
                Border: "#255852",
                Weaves.Mats,
                Weaves.Leaf,
                "lotus",
                Ornament: "#D9E59A"),
            Sun = new(-0.5f, 0.82f, -0.2f),
            Shade = new(0.52f, 0.66f, 0.66f),
            Rim = new(0.5f, 0.56f, 0.22f),
            Shadow = new(0.48f, 0.62f, 0.62f),
            Ground = g => g.Stream().Shadow("#0E3440", 0.45f),
            Sky = c =>
            {
                c.Sky(300, "#5FAE86", "#A5D69C", "#E6F3C0");
                c.Haze(940, 110, 720, "#FDFFDC", 0.9f);
                c.Culms(3, 44, 12, "#8CC79A", 0.6f);
                c.Haze(940, 150, 560, "#FDFFE0", 0.75f);
                c.Culms(8, 26, 22, "#4FA080", 0.6f);
                c.Haze(960, 190, 520, "#FAFCE2", 0.75f);
            },
            Far = b =>
            {
                foreach (
                    var (x, z, r) in new[]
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
                    b.At(x, z, 0, 1, -7).BambooStalk(14, r, "#3F9070", "#8FCB7C", 3);
            },
            Mist = c =>
            {
                c.Lamplight("#FF8A1E", 1.5f, 0.35f);
                c.Bank(110, 330, "#E9F6D2", 0.75f);
                c.Haze(960, 230, 620, "#FBFDE6", 0.7f);
            },
            Near = b =>
            {
                foreach (
                    var (x, z, r) in new[]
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
                    b.At(x, z).BambooStalk(8, r, "#4E9A58", "#A9D65C", 4);
                b.At(-9.9f, 4.4f, 12, 1.3f).MossLantern();
                b.At(9.9f, 5.4f, -10, 1.2f).MossLantern();
                b.At(10.9f, -0.9f, 0, 1.15f).MossLantern();
                b.At(-6.9f, 8.4f, 0, 0.8f).MossLantern();
                foreach (var (x, z) in new[] { (-9.4f, -6f), (-1.6f, -7f), (4.4f, -7.2f), (13f, 7.2f), (-10.1f, 1.9f) })
                    b.At(x, z, x * 20).FloatingLantern();
                b.At(8.4f, 8.5f, 8, 0.8f).Bridge("#D8584A");
                b.At(-10.9f, 0.8f, 30, 1.1f).Spout();
                foreach (
                    var (x, z, s) in new[]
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
                    b.At(x, z, x * 30, s).Rock();
                foreach (
                    var (x, z, s) in new[]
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
                    b.At(x, z, x * 40, s).Fern();
            },
            Light = c =>
            {
                c.Shade("#2B8A86", 0.8f);
                c.Sunbeams("#FBFFB4", 0.3f);
                c.Wisps("#EAF8DC", 0.17f);
                c.Pool("#F4FFC0", 0.2f);
                c.Lamplight("#FF8A1E", 2.3f, 0.45f);
            },
            Guests =
            [
                new(Dog("Curly", "Sleepy", "Smirk", "Gi", "StrawHat"), -10.4f, 9.9f, -2.1f, 1f),
                new(Dog("Moss", "Sleepy", "Smirk", "Bathrobe", "StrawHat"), 10.9f, 9.9f, -2f, 1f),
            ],
            FarHaze = "#D6EEC4/36",
            GuestHaze = "#D6EEC4/22",
            Edge = "#0E3440",
        };
}
