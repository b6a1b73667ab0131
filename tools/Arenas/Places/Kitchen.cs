namespace Korvu.Arenas;

static partial class Places
{
    /// <summary>
    /// A noodle kitchen of giants at noon. The table is a steamer on the worktop, and the cooks watch.
    /// </summary>
    static Arena Kitchen() =>
        new()
        {
            Table = new("#D08A44", Lit: "#FFE09A", Deep: "#8A4A34", Metal: "#D8443C", Rope: ("#C07A3C", "#FFDC94")),
            Side = (props, _) => props.Plaited("#FFDC94", "#C07A3C"),
            Cloth = new(
                "#FFFBEE",
                "#FFF0D4",
                "#F6D2AC",
                Line: "#E0483C",
                Border: "#E0483C",
                Weaves.Checks,
                Weaves.Check,
                "noodles",
                Ornament: "#FFF6E4"),
            Sun = new(-0.5f, 0.82f, -0.05f),
            Shade = new(0.74f, 0.5f, 0.52f),
            Rim = new(0.7f, 0.42f, 0.16f),
            Shadow = new(0.62f, 0.4f, 0.44f),
            Ground = g => g.Worktop().Shadow("#3C1630", 0.45f),
            Sky = c =>
            {
                c.TiledWall("#2F8C88", "#5FB8A8", "#1F5F6A");
                c.Haze(420, -40, 760, "#FFE9A8", 0.6f);
            },
            Far = b =>
            {
                b.At(0, 15, 0, 1, -3).Box(new(0, 4.55f, 0), new(40, 0.16f, 0.16f), "#E0A04A");
                foreach (
                    var (x, l) in new[]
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
                    b.At(x, 14.8f, 0, 1.25f, 1.55f).Ladle(l);
                foreach (var x in new[] { -7.7f, -6.7f, -0.5f, 0.5f, 8.6f, 9.6f })
                    b.At(x, 14.7f, x * 3, 1, 1.55f).Order();
            },
            Mist = c =>
            {
                c.Lamplight("#FFB04A", 1.5f, 0.35f);
                c.Bank(60, 330, "#FFF0D2", 0.42f);
            },
            Veil = c => c.Steam(9, (960, 280, 170, 0.5f), (720, 280, 130, 0.5f), (1200, 280, 130, 0.5f)),
            Near = b =>
            {
                b.At(-11.4f, 4.6f, 10, 1.15f).NoodleBowl();
                b.At(-14.4f, 8.3f).Pot(1.5f, 2.6f, "#D8743C");
                b.At(-5.9f, 8.6f, 0, 0.8f).Pot(1.2f, 2f, "#D8743C");
                b.At(6.3f, 8.8f, 0, 0.8f).Pot(1.3f, 2.3f, "#5A9AA8");
                b.At(12.2f, 5.6f, -12).SoyBottle();
                b.At(9.9f, 6.4f).BowlStack();
                b.At(10.7f, 2.1f, -20).Naruto();
                b.At(11.7f, 0.9f, 20, 0.9f).Naruto();
                b.At(10.9f, -1.2f, 0, 1.1f).Garlic();
                b.At(12f, -0.6f, 0, 0.9f).Garlic();
                b.At(-8.35f, 9.3f).Paws("#D9863E");
                b.At(11.5f, 9.3f).Paws("#FBF3EA");
                b.At(-10.9f, 0.2f, 24).SpringOnions();
                b.At(10.4f, -5.4f, -30).SpringOnions();
            },
            Light = c =>
            {
                c.Sunbeams("#FFE7A0", 0.18f);
                c.Pool("#FFE2A0", 0.24f);
                c.Steam(3, (110, 190, 120, 0.9f), (230, 200, 100, 0.8f), (576, 200, 84, 0.9f), (1366, 190, 90, 0.9f));
                c.Lamplight("#FFB04A", 2.3f, 0.45f);
            },
            Guests =
            [
                new(Dog("Caramel", "Starry", "Grin", "Apron", "", "Bandana"), -9.4f, 13.4f, -5.1f, 3f, IsCook: true),
                new(Dog("Patchwork", "Bright", "TongueOut", "Apron"), 12.9f, 13.6f, -5.3f, 2.8f, IsCook: true),
            ],
            FarHaze = "#FFE2B4/14",
            GuestHaze = "#FFE2B4/12",
            Edge = "#3C1630",
        };
}
