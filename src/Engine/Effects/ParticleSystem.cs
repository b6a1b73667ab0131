using Korvu.Engine.Animation;
using Korvu.Engine.Canvases;

namespace Korvu.Engine.Effects;

/// <summary>
/// Sends out small pictures that live for a moment: sparks, smoke, petals, coins. It begins when its object is switched on, and anew each
/// time. Sizes and speeds grow with the object. Below a canvas it is drawn in its place among the graphics, and counts in their units.
/// </summary>
public sealed class ParticleSystem : Renderer
{
    const int TrailPoints = 8;

    static readonly Curve Always = new([(0, 1)]);

    readonly QuadBatcher quads = new();
    Particle[] particles = new Particle[16];
    Vector3[] trails = [];
    ParticleGraphic? graphic;
    Vector3 lastPosition;
    float time, owed, trailTime;
    int count;
    bool hasBegun;

    /// <summary>Seconds for which it sends out particles, and after which it begins again if it loops.</summary>
    public float Duration { get; set; } = 1;

    public bool Loops { get; set; }

    /// <summary>Seconds before the first particle.</summary>
    public float Delay { get; set; }

    /// <summary>Particles a second.</summary>
    public float Rate { get; set; }

    /// <summary>Particles for each unit of the way that the object goes, as behind a missile.</summary>
    public float RatePerUnit { get; set; }

    public Burst[] Bursts { get; set; } = [];

    /// <summary>How many may live at once; more are not sent out.</summary>
    public int Most { get; set; } = 1000;

    public ParticleShape Shape { get; set; } = ParticleShapes.Ball();

    public Spread Lifetime { get; set; } = 1;

    public Spread Speed { get; set; } = 1;

    public Spread Size { get; set; } = 0.2f;

    /// <summary>In degrees, as seen from the front.</summary>
    public Spread Angle { get; set; }

    /// <summary>Degrees a second.</summary>
    public Spread Spin { get; set; }

    /// <summary>Each particle takes one of them.</summary>
    public Color[] Colors { get; set; } = [Color.White];

    /// <summary>Each particle shows one of them, or with <see cref="PlaysPictures"/> one after the other in the course of its life.</summary>
    public Sprite[] Pictures { get; set; } = [ParticlePictures.Glow];

    public bool PlaysPictures { get; set; }

    public Curve SizeOverLife { get; set; } = Always;

    /// <summary>Multiplies the particle's own colour.</summary>
    public Gradient ColorOverLife { get; set; } = Gradient.Fade;

    /// <summary>How fast the speed changes, such as (0, -9.8, 0) for things that fall.</summary>
    public Vector3 Gravity { get; set; }

    /// <summary>How much of the speed the air takes: 1 leaves about a third of it after a second.</summary>
    public float Drag { get; set; }

    /// <summary>How fast particles stray from their way, as petals do.</summary>
    public float Wander { get; set; }

    /// <summary>Degrees a second by which all turn about the object's upright axis.</summary>
    public float Orbit { get; set; }

    /// <summary>Whether particles that have begun still go along with the object; their positions then count from it.</summary>
    public bool MovesWithObject { get; set; }

    public Facing Facing { get; set; }

    /// <summary>Makes fast particles longer: by their way in this many seconds. For those that face their motion.</summary>
    public float Stretch { get; set; }

    /// <summary>How much they add their light instead of covering what is behind, from 0 to 1.</summary>
    public float Glow { get; set; }

    /// <summary>Seconds for which each draws its way behind it.</summary>
    public float Trail { get; set; }

    /// <summary>How broad the trail begins, as a part of the particle's size.</summary>
    public float TrailWidth { get; set; } = 0.6f;

    /// <summary>Whether it begins by itself when it is switched on.</summary>
    public bool PlaysAtOnce { get; set; } = true;

    /// <summary>Whether it looks as if it had been playing for long when it begins.</summary>
    public bool IsWarm { get; set; }

    public ParticleEnd AtEnd { get; set; }

    /// <summary>A source of chance with a seed makes an effect that looks the same each time.</summary>
    public Random Random { get; set; } = Random.Shared;

    /// <summary>Whether it still sends out particles.</summary>
    public bool IsPlaying { get; private set; }

    /// <summary>The live particles, to read and to write. The list is good until the next one begins or ends.</summary>
    public Span<Particle> Particles => particles.AsSpan(0, count);

    internal override bool IsFor(Camera camera) => count > 0 && graphic is not { Enabled: true } && base.IsFor(camera);

    internal override (Vector3 Center, float Radius) WorldBounds
    {
        get
        {
            var (min, max, largest) = (new Vector3(float.MaxValue), new Vector3(float.MinValue), 0f);
            foreach (ref var particle in Particles)
            {
                min = Vector3.Min(min, particle.Position);
                max = Vector3.Max(max, particle.Position);
                largest = MathF.Max(largest, particle.Size + particle.Velocity.Length() * (Stretch + Trail));
            }
            var (center, radius) = ((min + max) / 2, Vector3.Distance(min, max) / 2 + largest * 2);
            return MovesWithObject ? (Object.ToWorld(center), radius * Scale) : (center, radius);
        }
    }

    /// <summary>How much larger the object is than it was made.</summary>
    float Scale => Object.WorldMatrix is var pose ? new Vector3(pose.M11, pose.M12, pose.M13).Length() : 1;

    /// <summary>Begins from the start. What lives goes on living.</summary>
    public void Play(bool withChildren = true)
    {
        (time, owed, lastPosition, IsPlaying, hasBegun) = (-Delay, 0, Object.Position, true, true);
        if (withChildren)
            ForEachBelow(static system => system.Play());
        if (!IsWarm)
            return;
        for (var left = Duration + Lifetime.High; left > 0; left -= 0.05f)
            Advance(0.05f);
    }

    /// <summary>Sends out no more. What lives ends in its own time.</summary>
    public void Stop(bool withChildren = true)
    {
        IsPlaying = false;
        if (withChildren)
            ForEachBelow(static system => system.Stop());
    }

    /// <summary>Removes what lives.</summary>
    public void Clear(bool withChildren = true)
    {
        count = 0;
        if (withChildren)
            ForEachBelow(static system => system.Clear());
    }

    public void Restart(bool withChildren = true)
    {
        Clear(withChildren);
        Play(withChildren);
    }

    /// <summary>Sends out particles now, whether it plays or not.</summary>
    public void Emit(int number) => Emit(number, Object.Position);

    /// <summary>Whether nothing lives, and nothing will by itself.</summary>
    public bool IsOver(bool withChildren = true)
    {
        if (IsPlaying || count > 0)
            return false;
        return !withChildren || IsOverBelow(Object);

        static bool IsOverBelow(SceneObject above)
        {
            for (var i = 0; i < above.Children.Count; i++)
                if (above.Children[i] is { IsActive: true } child
                    && (child.Get<ParticleSystem>() is { IsActiveAndEnabled: true } system ? !system.IsOver() : !IsOverBelow(child)))
                    return false;
            return true;
        }
    }

    /// <summary>Moves on by hand.</summary>
    public void Advance(float seconds)
    {
        Live(seconds);
        if (IsPlaying)
            SendOut(seconds);
        lastPosition = Object.Position;
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        var canvas = Object.GetInParents<Canvas>();
        var isFlat = canvas is { Root.Mode: not CanvasMode.World };
        if (isFlat)
            graphic ??= Object.Add<ParticleGraphic>(made => made.System = this);
        if (graphic is not null)
            (graphic.Canvas, graphic.Enabled) = (canvas, isFlat);
        Clear(withChildren: false);
        if (PlaysAtOnce)
            Play(withChildren: false);
    }

    protected override void OnDisable()
    {
        IsPlaying = false;
        base.OnDisable();
    }

    protected internal override void LateUpdate()
    {
        Advance(Time.Delta);
        if (AtEnd == ParticleEnd.Stay || !hasBegun || !IsOver())
            return;
        hasBegun = false;
        if (AtEnd == ParticleEnd.Destroy)
            Object.Destroy();
        else
            Object.SetActive(false);
    }

    internal override void Draw(Painter painter)
    {
        quads.Begin(1);
        quads.Enter(Matrix4x4.Identity, 1, null);
        Draw(quads, Sight.Of(painter.Viewer));
        quads.Draw(painter, Matrix4x4.Identity);
    }

    /// <summary>Adds a quad for each particle, and its trail, in world space.</summary>
    internal void Draw(QuadBatcher to, in Sight sight)
    {
        var (pose, scale) = MovesWithObject ? (Object.WorldMatrix, Scale) : (Matrix4x4.Identity, 1);
        for (var i = 0; i < count; i++)
        {
            ref var particle = ref particles[i];
            var color = particle.Color * ColorOverLife[particle.Age];
            var size = particle.Size * SizeOverLife[particle.Age] * scale;
            if (color.A <= 0 || size <= 0)
                continue;
            var region = PictureOf(particle).Region(1);
            if (Trail > 0)
                DrawTrail(to, i, region, pose, size, color, sight);
            DrawPicture(to, particle, region, pose, size, color, sight);
        }
    }

    void DrawPicture(QuadBatcher to, in Particle particle, in AtlasRegion region, in Matrix4x4 pose, float size, Color color, in Sight sight)
    {
        var (right, up) = Facing == Facing.Ground
            ? (Vector3.Normalize(Object.Right), Vector3.Normalize(Object.Forward))
            : (sight.Right, sight.Up);
        var (place, length) = (Vector3.Transform(particle.Position, pose), size);
        if (Facing == Facing.Motion)
        {
            var motion = Vector3.TransformNormal(particle.Velocity, pose);
            length += motion.Length() * Stretch;
            var across = Vector3.Cross(sight.TowardsEye(place), motion);
            if (across.LengthSquared() > 1e-12f)
            {
                right = -Vector3.Normalize(across);
                up = Vector3.Normalize(motion);
            }
        }
        if (particle.Angle != 0)
        {
            var (sine, cosine) = MathF.SinCos(particle.Angle * MathF.PI / 180);
            (right, up) = (right * cosine + up * sine, up * cosine - right * sine);
        }
        var picture = PictureOf(particle).Size;
        (right, up) = (right * (size * picture.X / picture.Y / 2), up * (length / 2));
        var (upperLeft, lowerRight) = (region.UpperLeft, region.LowerRight);
        to.Add(region.Page.Material,
        [
            new Corner(place - right - up, new Vector2(upperLeft.X, lowerRight.Y), color),
            new Corner(place - right + up, upperLeft, color),
            new Corner(place + right + up, new Vector2(lowerRight.X, upperLeft.Y), color),
            new Corner(place + right - up, lowerRight, color),
        ], default, Glow);
    }

    /// <summary>The band shows the middle of the picture, so that its edges are as soft.</summary>
    void DrawTrail(QuadBatcher to, int index, in AtlasRegion region, in Matrix4x4 pose, float size, Color color, in Sight sight)
    {
        Span<RibbonPoint> points = stackalloc RibbonPoint[TrailPoints + 1];
        var middle = (region.UpperLeft.X + region.LowerRight.X) / 2;
        for (var i = 0; i <= TrailPoints; i++)
        {
            var place = i == 0 ? particles[index].Position : trails[index * TrailPoints + i - 1];
            var left = 1 - i / (float)TrailPoints;
            points[i] = new RibbonPoint(Vector3.Transform(place, pose), size * TrailWidth * left, color.WithAlpha(color.A * left),
                new Vector2(middle, region.UpperLeft.Y), new Vector2(middle, region.LowerRight.Y));
        }
        Ribbon.Add(to, region.Page.Material, points, sight, glow: Glow);
    }

    Sprite PictureOf(in Particle particle) =>
        Pictures[Math.Min((int)((PlaysPictures ? particle.Age : particle.Chance) * Pictures.Length), Pictures.Length - 1)];

    void Live(float seconds)
    {
        var kept = MathF.Exp(-Drag * seconds);
        var pull = Gravity * seconds * (MovesWithObject ? 1 : Scale);
        var turn = Orbit == 0 ? Quaternion.Identity
            : Quaternion.CreateFromAxisAngle(MovesWithObject ? Vector3.UnitY : Vector3.Normalize(Object.Up), Orbit * seconds * MathF.PI / 180);
        var middle = MovesWithObject ? Vector3.Zero : Object.Position;
        var marksTrail = MarksTrail(seconds);
        for (var i = count - 1; i >= 0; i--)
        {
            ref var particle = ref particles[i];
            particle.Remaining -= seconds;
            if (particle.Remaining <= 0)
            {
                Remove(i);
                continue;
            }
            if (marksTrail)
            {
                var trail = trails.AsSpan(i * TrailPoints, TrailPoints);
                trail[..^1].CopyTo(trail[1..]);
                trail[0] = particle.Position;
            }
            particle.Velocity = (particle.Velocity + pull) * kept;
            particle.Position += (particle.Velocity + Astray(particle)) * seconds;
            particle.Angle += particle.Spin * seconds;
            if (Orbit == 0)
                continue;
            particle.Position = middle + Vector3.Transform(particle.Position - middle, turn);
            particle.Velocity = Vector3.Transform(particle.Velocity, turn);
        }
    }

    bool MarksTrail(float seconds)
    {
        trailTime += seconds;
        if (Trail <= 0 || trailTime < Trail / TrailPoints)
            return false;
        trailTime = 0;
        return true;
    }

    /// <summary>Slow swings that never meet.</summary>
    Vector3 Astray(in Particle particle)
    {
        if (Wander == 0)
            return default;
        var phase = particle.Chance * 100 + (particle.Lifetime - particle.Remaining) * 1.7f;
        return new Vector3(MathF.Sin(phase), MathF.Sin(phase * 1.31f + 2), MathF.Sin(phase * 0.83f + 4)) * Wander;
    }

    void SendOut(float seconds)
    {
        var before = time;
        time += seconds;
        var (way, from) = (Vector3.Distance(lastPosition, Object.Position), lastPosition);
        if (time > 0)
            owed += Rate * MathF.Min(seconds, time) + RatePerUnit * way;
        EmitBursts(before, time);
        var number = (int)owed;
        owed -= number;
        Emit(number, from);
        if (time < Duration)
            return;
        time -= Duration;
        IsPlaying = Loops;
        if (Loops)
            EmitBursts(0, time);
    }

    void EmitBursts(float from, float to)
    {
        foreach (var burst in Bursts)
            if (burst.Time >= from && burst.Time < to)
                Emit((int)MathF.Round(burst.Count.Pick(Random)));
    }

    /// <summary>Those of one moment begin all along the way that the object has come.</summary>
    void Emit(int number, Vector3 from)
    {
        number = Math.Min(number, Most - count);
        if (number <= 0)
            return;
        hasBegun = true;
        MakeRoom(count + number);
        var pose = MovesWithObject ? Matrix4x4.Identity : Object.WorldMatrix;
        var (scale, behind) = MovesWithObject ? (1, Vector3.Zero) : (Scale, from - Object.Position);
        for (var i = 0; i < number; i++)
        {
            var (place, direction) = Shape(Random);
            var life = Lifetime.Pick(Random);
            var particle = new Particle
            {
                Position = Vector3.Transform(place, pose) + behind * (i / (float)number),
                Velocity = Vector3.TransformNormal(direction, pose) * Speed.Pick(Random),
                Lifetime = life,
                Remaining = life,
                Size = Size.Pick(Random) * scale,
                Angle = Angle.Pick(Random),
                Spin = Spin.Pick(Random),
                Color = Colors[Random.Next(Colors.Length)],
                Chance = Random.NextSingle(),
            };
            if (Trail > 0)
                trails.AsSpan(count * TrailPoints, TrailPoints).Fill(particle.Position);
            // Asking for the picture now brings it to the graphics card before it is drawn.
            PictureOf(particle).Region(1);
            particles[count++] = particle;
        }
    }

    void MakeRoom(int needed)
    {
        if (needed > particles.Length)
            Array.Resize(ref particles, Math.Max(needed, particles.Length * 2));
        if (Trail > 0 && trails.Length < particles.Length * TrailPoints)
            Array.Resize(ref trails, particles.Length * TrailPoints);
    }

    void Remove(int index)
    {
        count--;
        particles[index] = particles[count];
        if (Trail > 0)
            trails.AsSpan(count * TrailPoints, TrailPoints).CopyTo(trails.AsSpan(index * TrailPoints));
    }

    /// <summary>Reaches the nearest systems below; they pass it on themselves.</summary>
    void ForEachBelow(Action<ParticleSystem> act)
    {
        Reach(Object, act);

        static void Reach(SceneObject above, Action<ParticleSystem> act)
        {
            for (var i = 0; i < above.Children.Count; i++)
                if (above.Children[i].Get<ParticleSystem>() is { } system)
                    act(system);
                else
                    Reach(above.Children[i], act);
        }
    }
}
