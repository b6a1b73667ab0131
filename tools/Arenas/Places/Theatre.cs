namespace Korvu.Arenas;

static partial class Places
{
    /// <summary>The stage of a travelling theatre at night, with a painted moon.</summary>
    static Arena Theatre() =>
        new()
        {
            Table = new("#8E2C62", Lit: "#F098B0", Deep: "#34143E", Metal: "#FFD05A", Rope: ("#C8923E", "#FFE08A")),
            Cloth = new("#B58AD8", "#8458B4", "#553488", Line: "#FFD36B", Border: "#3A1C58",
                Weaves.Harlequin, Weaves.Star),
            Ground = g => g.Boards("#8E5038", "#A05E40", "#3E1A2C", width: 0.9f).Worn("#FFC890").Pit(-6.3f)
                .Shadow("#1E0A2C", 0.65f),
            Sky = e =>
                e.Down(0, 300, "#12405E", "#1F6A80", "#4FA098")
                    .Canvas()
                    .Glow(960, 142, 400, "#FFE9A8/50", "#8AD0B8/16", "#8AD0B8/0")
                    .Moon(960, 142, 108, "#FFF0B8", "#F0BE6A", "#DDA45A/45")
                    .Hills(262, 46, "#17506A", 7)
                    .Hills(286, 34, "#103A54", 3)
                .Down(-40, 20, "#160A24", "#160A24/0"),
            Near = p =>
            {
                p.At(-10.7f, 6.4f, 16).Wheel(1.15f, "#C8443E", "#F2B84A");
                p.At(-9.2f, 7, -8, 0.8f).Trunk("#4A7DA8");
                p.At(10.6f, 2.4f, -16).Trunk("#A8503E");
                p.At(10, -0.2f, -10, 0.7f).Trunk("#5A8A5A");
                p.At(0, -6.3f).StageEdge(11, "#7A2A4A", "#FFD05A");
                for (var i = 0; i < 11; i++)
                    p.At(-9 + i * 1.8f, -6.1f).Footlight();
            },
            Above = p =>
            {
                foreach (var side in new[] { -1, 1 })
                    p.At(0, 8.9f).Drape(side * 15.5f, side * 5.9f, 5.2f, "#D02C44", tie: 1.7f);
                p.At(0, 8.3f).Valance(-14.85f, 14.85f, 4.6f, 0.55f, 11, "#B8203E");
                foreach (var (x, y, size) in new[] { (-6.3f, 3.3f, 0.7f), (-1.75f, 3.42f, 0.8f), (5.3f, 3.4f, 0.75f) })
                    p.At(x, 8.6f).Hung(4.2f, y).Cloud(size);
                foreach (var x in new[] { -3.6f, 3.5f })
                    p.At(x, 8.7f).Hung(4.2f, 3.32f).Star(0.32f);
            },
            Sun = new(-0.35f, 0.85f, -0.35f),
            Shade = new(0.56f, 0.42f, 0.7f),
            Rim = new(1, 0.6f, 0.25f),
            Dim = new(0.36f, 0.27f, 0.46f),
            Lit = new(1.12f, 1.02f, 0.92f),
            LitBy = m =>
                m.Pool(960, 400, 760, 1)
                    .Pool(960, 300, 960, 0.3f)
                    .Pool(210, 640, 460, 1)
                    .Pool(1530, 240, 320, 0.95f)
                    .Pool(960, 850, 900, 0.6f)
                    .Pool(1800, 440, 300, 0.6f)
                    .Pool(120, 300, 300, 0.5f),
            Light = e =>
                e.Beam(330, -60, 700, 420, 330, "#FFF0C0/34")
                    .Beam(1590, -60, 1220, 420, 330, "#FFF0C0/34")
                    .Glow(960, 900, 900, "#FF9A40/22", "#FF8A40/6", "#FF8A40/0")
                    .Lamps("#FFE09A", "#FF9A40"),
            Edge = "#0A0416",
            Watching =
            [
                Dog("Golden"),
                Dog("Sandy", hat: "TopHat"),
                Dog("Cocoa"),
                Dog("Ginger", hat: "PartyHat"),
                Dog("Spotted"),
                Dog("Storm"),
                Dog("Snow", hat: "FlowerCrown"),
                Dog("Caramel"),
            ],
        };
}
