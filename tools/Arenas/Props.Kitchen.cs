/*
 * Builds food, tableware and kitchen props from simple meshes that are scaled, coloured and placed
 * with Add, Box, Cylinder and Ellipsoid. The public methods return the same Props, so calls can be
 * chained, and their parts go through the shared transform. NoodleBowl replaces this transform for
 * a moment to set a FishCakeSlice into the bowl. Several props draw from the shared random, so
 * adding, removing or reordering draws changes what later draws return. Sizes are full widths,
 * except that Cylinder takes a radius and a length.
 */
namespace Korvu.Arenas;

sealed partial class Props
{
    public Props NoodleBowl()
    {
        Add(Bowl, new(0, 0.95f, 0), new(4.2f, 1.9f, 4.2f), Hex("#E0483C"), bottomBrightness: 0.5f);
        // The Bowl mesh has no inner floor: its inside wall ends at mesh height 0.3, which is y =
        // 0.95 + 0.3 * 1.9 = 1.52 here. These two discs close the opening, so they must stay above
        // that height.
        Add(Disc, new(0, 1.78f, 0), new(4.24f, 0.14f, 4.24f), Hex("#FFF2DA"), bottomBrightness: 1);
        Add(Disc, new(0, 1.84f, 0), new(3.86f, 0.08f, 3.86f), Hex("#D8823A"), bottomBrightness: 1);
        for (var i = 0; i < 40; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 40);
            Add(SmoothBall, new(cos * 1.94f, 1.32f, sin * 1.94f), new(0.2f, 0.24f, 0.2f), Hex("#FFE2A0"),
                bottomBrightness: 1);
        }
        for (var i = 0; i < 30; i++)
        {
            // One noodle is an arc of 11 balls around a centre with x from -1.1 to 0.8. The arc
            // covers 10 * 0.2 = 2 radians, about 115 degrees, and starts at a random angle.
            var (x, radius, firstAngle) =
                (random.NextSingle() * 1.9f - 1.1f, 0.5f + random.NextSingle() * 0.5f, random.NextSingle() * 6);
            for (var k = 0; k < 11; k++)
            {
                var angle = firstAngle + k * 0.2f;
                var (sin, cos) = MathF.SinCos(angle);
                // The sine lifts the noodle from 1.92 to about 2.08 near its middle and lets it
                // sink to about 1.97 at the last ball. Multiplying by 57.3 turns radians into
                // degrees, and the turn of 90 minus the angle lays the long x axis of the ball
                // along the arc, so that the balls join into a strand.
                Add(CoarseBall,
                    new(x + cos * radius, 1.92f + MathF.Sin(k * 0.28f) * 0.16f, -0.3f + sin * radius * 0.8f),
                    new(0.26f, 0.13f, 0.13f), Hex(i % 2 == 0 ? "#FFE08A" : "#F6C662"), new(0, -angle * 57.3f + 90, 0),
                    bottomBrightness: 0.8f);
            }
        }
        foreach (var (x, z) in new[] { (0.85f, -0.9f), (1.3f, -0.1f) })
        {
            Add(SmoothBall, new(x, 2.05f, z), new(1, 0.42f, 0.8f), Hex("#FFFDF4"), new(-16, 20, 0),
                bottomBrightness: 0.8f);
            Add(SmoothBall, new(x, 2.17f, z - 0.08f), new(0.52f, 0.3f, 0.44f), Hex("#FF9E30"), new(-16, 20, 0),
                bottomBrightness: 0.9f);
        }
        foreach (var (x, turn) in new[] { (0.1f, 12), (0.75f, 22) })
            Box(new(x, 2.5f, 1.1f), new(0.95f, 1.5f, 0.07f), "#2F5A4C", new(14, turn, -6));
        // The bowl's own transform is kept here because the slice needs a temporary one. The
        // rotation is in radians, about 29 degrees, unlike the degrees that Add and Box take.
        var (bowlTransform, sliceTransform) = (
            transform,
            Matrix4x4.CreateScale(0.52f) * Matrix4x4.CreateRotationX(0.5f)
                * Matrix4x4.CreateTranslation(-0.75f, 1.9f, -1.05f));
        // With row vectors the left matrix applies first: the slice is shrunk, tilted and moved
        // within the bowl, and then goes wherever the bowl goes. The reverse order would apply the
        // slice's offset outside the bowl's space.
        transform = sliceTransform * bowlTransform;
        FishCakeSlice();
        // Without this, the toppings below and every prop chained afterwards would be placed in
        // the small, tilted space of the slice.
        transform = bowlTransform;
        for (var i = 0; i < 16; i++)
            Add(Disc, new(-1.2f + random.NextSingle() * 2.6f, 2.12f, -1.2f + random.NextSingle() * 1.4f),
                new(0.2f, 0.07f, 0.2f), Hex(i % 2 == 0 ? "#8CCB4A" : "#C8EA7A"),
                new(random.Next(30), 0, random.Next(30)), bottomBrightness: 1);
        for (var i = 0; i < 2; i++)
            Cylinder(new(-0.9f + i * 0.3f, 2.35f, 0.9f), 0.075f, 4.2f, "#B4343F", new(10, 0, 74 - i * 4));
        return this;
    }

    public Props FishCakeSlice()
    {
        // The slice stands upright: twelve overlapping balls form a bumpy rim in the x-y plane,
        // centred at y = 0.9. The disc after them is turned by 90 degrees so that its flat side
        // faces along z.
        for (var i = 0; i < 12; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 12);
            Add(SmoothBall, new(cos * 0.72f, 0.9f + sin * 0.72f, 0), new(0.5f, 0.5f, 0.3f), Hex("#FFFBF2"),
                bottomBrightness: 0.75f);
        }
        Add(Disc, new(0, 0.9f, 0), new(1.6f, 0.32f, 1.6f), Hex("#FFFBF2"), new(90, 0, 0), bottomBrightness: 0.85f);
        for (var i = 0; i < 46; i++)
        {
            // Dividing by 45 makes t reach exactly 1 at the last of the 46 balls. The spiral makes
            // 11.4 radians, about 1.8 turns, while its radius grows from 0.07 to 0.62 and so stays
            // inside the rim's 0.72. The disc's face is at z = -0.16, so balls at -0.17 are half
            // sunk into it.
            var t = i / 45f;
            var (sin, cos) = MathF.SinCos(t * 11.4f);
            var distance = 0.07f + t * 0.55f;
            Add(CoarseBall, new(cos * distance, 0.9f + sin * distance, -0.17f), new(0.2f, 0.2f, 0.09f), Hex("#FF7E9C"),
                bottomBrightness: 1);
        }
        return this;
    }

    public Props Pot(float radius, float height, string color)
    {
        Add(PotBody, new(0, height / 2, 0), new(radius * 2, height, radius * 2), Hex(color), bottomBrightness: 0.5f);
        // The inside wall of PotBody ends at 0.7 of the pot's height and has no floor, so this
        // surface at 0.9 is what closes the pot. Its radius of 0.92 * radius reaches just into the
        // wall, which leaves no gap.
        Add(Disc, new(0, height * 0.9f, 0), new(radius * 1.84f, 0.06f, radius * 1.84f), Hex("#FFDC9A"),
            bottomBrightness: 1);
        foreach (var side in new[] { -1, 1 })
            Add(SmoothBall, new(side * radius * 1.08f, height * 0.72f, 0),
                new(radius * 0.42f, radius * 0.16f, radius * 0.5f), Hex("#FFD98A"), bottomBrightness: 0.8f);
        // At this height the pot's wall is at about 0.984 * radius, so a band of 1.005 * radius
        // stands out slightly. A smaller factor could hide it in the wall.
        Cylinder(new(0, height * 0.3f, 0), radius * 1.005f, 0.06f, "#FFC98A");
        return this;
    }

    /// <summary>
    /// The origin is the upper end of the handle and everything hangs below it, which suits a call
    /// to Hang just before. With a handle of 2, the scoop's middle is at y = -2.3.
    /// </summary>
    public Props HangingLadle(float handleLength)
    {
        Cylinder(new(0, -handleLength / 2, 0), 0.075f, handleLength, "#FFD9A0");
        Add(SmoothBall, new(0, -handleLength - 0.3f, 0), new(0.95f, 0.7f, 0.8f), Hex("#E9A45C"),
            bottomBrightness: 0.5f);
        // The darker ball is smaller but shifted forwards: it reaches z = -0.46 while the scoop
        // ends at -0.4, so it shows as the contents at the front.
        Add(SmoothBall, new(0, -handleLength - 0.22f, -0.16f), new(0.76f, 0.5f, 0.6f), Hex("#9A5236"),
            bottomBrightness: 0.8f);
        Cylinder(new(0, 0, 0), 0.13f, 0.12f, "#B4704A");
        return this;
    }

    public Props OrderSlip()
    {
        Box(new(0, -0.55f, 0), new(0.86f, 1.1f, 0.03f), "#FFF8E6", new(0, 0, random.Next(-6, 6)));
        Cylinder(new(0, -0.02f, -0.03f), 0.08f, 0.2f, "#E0483C");
        // Each line is 0.14 shorter than the one above and moves by -0.08, so the edges on the
        // negative x side nearly line up, at -0.28, -0.29 and -0.3.
        for (var i = 0; i < 3; i++)
            Box(new(-0.08f * i, -0.36f - i * 0.22f, -0.04f), new(0.56f - i * 0.14f, 0.08f, 0.03f),
                i == 0 ? "#E0483C" : "#9A7466");
        return this;
    }

    public Props SoySauceBottle()
    {
        Add(Bottle, new(0, 1.7f, 0), new(1.9f, 3.4f, 1.9f), Hex("#6A2C34"), bottomBrightness: 0.45f);
        Cylinder(new(0, 3.5f, 0), 0.36f, 0.42f, "#E0483C");
        // The bottle's body has a radius of 0.5 * 1.9 = 0.95, and the label's 0.99 wraps just
        // outside it. The two rings at 1.02 cover the label's upper and lower edges.
        Add(Disc, new(0, 1f, 0), new(1.98f, 0.95f, 1.98f), Hex("#FFF0D0"), bottomBrightness: 0.8f);
        foreach (var y in new[] { 0.6f, 1.4f })
            Cylinder(new(0, y, 0), 1.02f, 0.07f, "#E0483C");
        Add(SmoothBall, new(0, 1, -0.98f), new(0.56f, 0.56f, 0.1f), Hex("#E0483C"), bottomBrightness: 1);
        return this;
    }

    public Props BowlStack()
    {
        for (var i = 0; i < 4; i++)
        {
            Add(Bowl, new(i % 2 * 0.06f, 0.36f + i * 0.2f, 0), new(1.6f, 0.72f, 1.6f),
                Hex(i % 2 == 0 ? "#4F8FD0" : "#FFF6E4"), bottomBrightness: 0.6f);
            Add(Disc, new(i % 2 * 0.06f, 0.7f + i * 0.2f, 0), new(1.62f, 0.05f, 1.62f),
                Hex(i % 2 == 0 ? "#FFF6E4" : "#4F8FD0"), bottomBrightness: 1);
        }
        // This lies 0.02 above the rim disc of the top bowl, which is at 0.7 + 3 * 0.2 = 1.3, and
        // repeats the 0.06 shift of odd bowls. Both numbers must follow if the number of bowls
        // changes.
        Add(Disc, new(0.06f, 1.32f, 0), new(1.42f, 0.03f, 1.42f), Hex("#D9E6F4"), bottomBrightness: 1);
        return this;
    }

    public Props Garlic()
    {
        for (var i = 0; i < 7; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 7);
            Add(SmoothBall, new(cos * 0.3f, 0.42f, sin * 0.3f), new(0.56f, 0.84f, 0.56f),
                Hex(i % 2 == 0 ? "#FFF6EA" : "#F4DCE4"), bottomBrightness: 0.6f);
        }
        Cylinder(new(0, 0.95f, 0), 0.1f, 0.5f, "#F2E0C0", new(0, 0, 12));
        return this;
    }

    public Props SpringOnions()
    {
        for (var i = 0; i < 6; i++)
        {
            // The stalks alternate between two heights, 0.14 and 0.3, while z runs from -0.5 to
            // 0.5, so the bunch has two layers.
            var (z, y) = ((i - 2.5f) * 0.2f, 0.14f + i % 2 * 0.16f);
            Cylinder(new(-0.9f, y, z), 0.12f, 1.1f, "#FFFBEA", new(0, 0, 90));
            Cylinder(new(0.35f, y, z), 0.12f, 1.5f, "#A6D65A", new(0, 0, 90));
            // The leaf ends fan out: their z is spread by half again, and the turn runs from 17.5
            // degrees for the first stalk to -17.5 for the last.
            Cylinder(new(1.6f, y + 0.05f, z * 1.5f), 0.12f, 1.3f, "#5CA84A", new(0, (i - 2.5f) * -7, 90));
            Ellipsoid(new(-1.5f, y, z), new(0.32f, 0.3f, 0.3f), Hex("#FFF6E4"));
        }
        Cylinder(new(0.1f, 0.2f, 0), 0.3f, 0.16f, "#E0483C", new(0, 0, 90));
        Box(new(0.1f, 0.22f, 0), new(0.18f, 0.44f, 1.25f), "#E0483C");
        return this;
    }

    public Props GiantPaws(string fur)
    {
        foreach (var side in new[] { -1, 1 })
        {
            Add(SmoothBall, new(side * 1.25f, 0.16f, 0.1f), new(1, 0.72f, 0.9f), Hex(fur), bottomBrightness: 0.6f);
            for (var i = -1; i <= 1; i++)
                Add(SmoothBall, new(side * 1.25f + i * 0.29f, 0.08f, -0.3f), new(0.36f, 0.4f, 0.4f), Hex(fur),
                    bottomBrightness: 0.6f);
        }
        return this;
    }

    public Props ChefHat()
    {
        Cylinder(new(0, 0.14f, 0), 0.34f, 0.36f, "#FFFDF6");
        for (var i = 0; i < 8; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 8);
            Add(SmoothBall, new(cos * 0.25f, 0.46f, sin * 0.25f), new(0.42f, 0.42f, 0.42f), Hex("#FFFFFF"),
                bottomBrightness: 0.75f);
        }
        // The ring of balls leaves a hole with a radius of about 0.25 - 0.21 = 0.04 in the middle,
        // which this ball fills.
        Add(SmoothBall, new(0, 0.56f, 0), new(0.6f, 0.36f, 0.6f), Hex("#FFFFFF"), bottomBrightness: 0.8f);
        return this;
    }
}
