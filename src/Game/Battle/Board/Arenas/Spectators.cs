using Korvu.Engine.Animation;

namespace Korvu.Environment;

/// <summary>
/// The spectators. They are part of the arena's picture, which is distorted where one of them jumps. This costs nothing
/// while nobody moves.
/// </summary>
public sealed class Spectators : Component
{
    const float CellSize = 0.16f, JumpTime = 0.34f, JumpHeight = 0.2f, HeavyBlow = 4, MostJumps = 3;

    readonly List<Vector3> resting = [];
    MeshRenderer surface = null!;
    Spectator[] guests = [];

    /// <summary>The position of a spectator's feet in board units, and the height.</summary>
    public readonly record struct Position(float X, float Feet, float Height);

    /// <summary>The harder the blow, the more spectators jump, and the longer they do.</summary>
    public void Cheer(int damage)
    {
        if (damage <= 0)
            return;
        foreach (var guest in guests)
            if (guest.Jumps <= guest.Done && Random.Shared.NextSingle() < damage / HeavyBlow)
                (guest.Done, guest.Jumps) = (-0.8f * Random.Shared.NextSingle(), Math.Clamp(damage / 2, 1, MostJumps));
        surface.Enabled = true;
    }

    /// <param name="size">The size of the picture in board units.</param>
    internal void Create(IReadOnlyList<Position> places, Texture picture, Vector2 size)
    {
        guests = [.. places.Select(place => new Spectator(place))];
        var mesh = new Mesh("Guests");
        var (from, to) = (new Vector2(places.Min(at => at.X - at.Height), places.Min(at => at.Feet - at.Height * 0.2f)),
            new Vector2(places.Max(at => at.X + at.Height), places.Max(at => at.Feet + at.Height * 1.7f)));
        var (columns, rows) = ((int)((to.X - from.X) / CellSize), (int)((to.Y - from.Y) / CellSize));
        for (var j = 0; j <= rows; j++)
            for (var i = 0; i <= columns; i++)
            {
                var at = from + (to - from) * new Vector2((float)i / columns, (float)j / rows);
                resting.Add(new(at.X, 0.01f, at.Y));
                mesh.AddVertex(new Vertex(resting[^1], Vector3.UnitY, new(at.X / size.X + 0.5f, 0.5f - at.Y / size.Y)));
                if (i == 0 || j == 0)
                    continue;
                var last = resting.Count - 1;
                mesh.AddTriangle(last - columns - 2, last - 1, last);
                mesh.AddTriangle(last - columns - 2, last, last - columns - 1);
            }
        surface = Object.Add<MeshRenderer>(made => (made.Mesh, made.Material, made.Order) =
            (mesh, new Material("Guests", Shader.Unlit)
            {
                MainTexture = picture, Blend = Blend.Transparent,
            }, Orders.Ground - 1));
        surface.Enabled = false;
    }

    protected override void Update()
    {
        if (guests.Length == 0 || !surface.Enabled)
            return;
        var isMoving = false;
        foreach (var guest in guests)
        {
            guest.Done = MathF.Min(guest.Done + Time.Delta / JumpTime, guest.Jumps);
            isMoving |= guest.Done < guest.Jumps;
            guest.Lift = guest.Done <= 0 ? 0
                : JumpHeight * guest.Place.Height * MathF.Abs(MathF.Sin(guest.Done * MathF.PI));
        }
        surface.Enabled = isMoving;
        var mesh = surface.Mesh!;
        for (var i = 0; i < resting.Count; i++)
        {
            var (vertex, lift) = (mesh.Vertices[i], 0f);
            foreach (var guest in guests)
                if (guest.Lift > 0)
                    lift = MathF.Max(lift, guest.Lift * guest.Place.Share(resting[i]));
            vertex.Position = resting[i] + new Vector3(0, 0, lift);
            mesh.Vertices[i] = vertex;
        }
        mesh.MarkChanged();
    }

    sealed class Spectator(Position place)
    {
        public readonly Position Place = place;

        /// <summary>The number of jumps, completed and in total. A negative value is a delay.</summary>
        public float Done, Jumps;
        public float Lift;
    }
}

static class SpectatorShapes
{
    static readonly Curve Height = new([(-0.15f, 0), (0.08f, 1), (1.02f, 1), (1.6f, 0)]);

    /// <summary>
    /// How far a point of the picture moves with a spectator. The effect decreases with the distance.
    /// </summary>
    public static float Share(this Spectators.Position guest, Vector3 point)
    {
        var aside = MathF.Abs(point.X - guest.X) / guest.Height;
        return Height[(point.Z - guest.Feet) / guest.Height] * Math.Clamp(1.9f - aside * 4.4f, 0, 1);
    }
}
