using Korvu.Engine.Animation;

namespace Korvu.Environment;

/// <summary>Lets the spectators in an arena's picture jump, by distorting a copy of the picture.</summary>
public sealed class Spectators : Component
{
    const float MeshCellSize = 0.16f, JumpDuration = 0.34f, MaxDelay = 0.8f * JumpDuration, RelativeJumpHeight = 0.2f,
        MinDamageForAllToJump = 4, MaxJumps = 3;

    readonly List<Vector2> meshPoints = [];
    MeshRenderer distortedPicture = null!;
    Spectator[] spectators = [];

    /// <summary>X and FeetY are measured from the centre of the picture, in board units.</summary>
    public readonly record struct Seat(float X, float FeetY, float SpectatorHeight);

    public void Cheer(int damage)
    {
        if (damage <= 0)
            return;
        foreach (var spectator in spectators)
            if (spectator.JumpsLeft == 0 && Random.Shared.NextSingle() < damage / MinDamageForAllToJump)
                (spectator.Delay, spectator.JumpsLeft) =
                    (MaxDelay * Random.Shared.NextSingle(), Math.Clamp(damage / 2, 1, MaxJumps));
        distortedPicture.Enabled = true;
    }

    internal void Create(IReadOnlyList<Seat> seats, Texture picture, Vector2 size)
    {
        spectators = [.. seats.Select(seat => new Spectator(seat))];
        var mesh = new Mesh("Spectators");
        var (minCorner, maxCorner) =
            (new Vector2(seats.Min(seat => seat.X - seat.SpectatorHeight),
                seats.Min(seat => seat.FeetY - seat.SpectatorHeight * 0.2f)),
                new Vector2(seats.Max(seat => seat.X + seat.SpectatorHeight),
                    seats.Max(seat => seat.FeetY + seat.SpectatorHeight * 1.7f)));
        var areaSize = maxCorner - minCorner;
        var (columns, rows) = ((int)(areaSize.X / MeshCellSize), (int)(areaSize.Y / MeshCellSize));
        for (var row = 0; row <= rows; row++)
            for (var column = 0; column <= columns; column++)
            {
                var point = minCorner + areaSize * new Vector2((float)column / columns, (float)row / rows);
                meshPoints.Add(point);
                mesh.AddVertex(new Vertex(ToBoard(point), Vector3.UnitY,
                    new(point.X / size.X + 0.5f, 0.5f - point.Y / size.Y)));
                if (column == 0 || row == 0)
                    continue;
                var lastIndex = meshPoints.Count - 1;
                mesh.AddTriangle(lastIndex - columns - 2, lastIndex - 1, lastIndex);
                mesh.AddTriangle(lastIndex - columns - 2, lastIndex, lastIndex - columns - 1);
            }
        distortedPicture = Object.Add<MeshRenderer>(renderer => (renderer.Mesh, renderer.Material, renderer.Order) =
            (mesh, new Material("Spectators", Shader.Unlit)
            {
                MainTexture = picture, Blend = SurfaceBlend.Transparent,
            }, DrawingOrder.Ground - 1));
        distortedPicture.Enabled = false;
    }

    protected override void Update()
    {
        if (spectators.Length == 0 || !distortedPicture.Enabled)
            return;
        var isMoving = false;
        foreach (var spectator in spectators)
        {
            if (spectator.Delay > 0)
                spectator.Delay -= Time.Delta;
            else
                spectator.JumpsLeft = MathF.Max(0, spectator.JumpsLeft - Time.Delta / JumpDuration);
            spectator.Lift = RelativeJumpHeight * spectator.Seat.SpectatorHeight
                * MathF.Abs(MathF.Sin(spectator.JumpsLeft * MathF.PI));
            isMoving |= spectator.JumpsLeft > 0;
        }
        distortedPicture.Enabled = isMoving;
        var mesh = distortedPicture.Mesh!;
        for (var i = 0; i < meshPoints.Count; i++)
        {
            var (vertex, lift) = (mesh.Vertices[i], 0f);
            foreach (var spectator in spectators)
                if (spectator.Lift > 0)
                    lift = MathF.Max(lift, spectator.GetLiftAt(meshPoints[i]));
            vertex.Position = ToBoard(meshPoints[i] + new Vector2(0, lift));
            mesh.Vertices[i] = vertex;
        }
        mesh.MarkChanged();
    }

    /// <summary>The picture lies flat on the board.</summary>
    static Vector3 ToBoard(Vector2 point) => new(point.X, 0.01f, point.Y);

    sealed class Spectator(Seat seat)
    {
        static readonly Curve LiftShareByHeight = new([(-0.15f, 0), (0.08f, 1), (1.02f, 1), (1.6f, 0)]);

        public readonly Seat Seat = seat;

        public float Delay, JumpsLeft, Lift;

        /// <summary>The picture around the spectator is lifted too, but less.</summary>
        public float GetLiftAt(Vector2 point)
        {
            var relativeHeight = (point.Y - Seat.FeetY) / Seat.SpectatorHeight;
            var relativeDistance = MathF.Abs(point.X - Seat.X) / Seat.SpectatorHeight;
            return Lift * LiftShareByHeight[relativeHeight] * Math.Clamp(1.9f - relativeDistance * 4.4f, 0, 1);
        }
    }
}
