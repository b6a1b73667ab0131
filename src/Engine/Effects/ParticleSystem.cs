using Korvu.Engine.Animation;
using Korvu.Engine.Canvases;

namespace Korvu.Engine.Effects;

/// <summary>
/// Creates short-lived pictures, such as sparks, smoke, petals or coins. Their sizes and speeds are scaled with the
/// object. On a canvas, they are drawn among the other graphics and use canvas units.
/// </summary>
public sealed partial class ParticleSystem : Renderer
{
    const int PointsPerTrail = 8;

    static readonly Curve Constant = new([(0, 1)]);

    readonly QuadBatcher quads = new();
    Particle[] particles = new Particle[16];
    Vector3[] trails = [];
    ParticleGraphic? canvasGraphic;
    Vector3 lastPosition;
    float pendingParticles, secondsSinceTrailPoint;
    int count;
    bool hasBegun;

    /// <summary>The seconds since the last start or repetition. Negative during the <see cref="Delay"/>.</summary>
    float time;

    /// <summary>How long the system creates particles, in seconds. A looping system then starts again.</summary>
    public float Duration { get; set; } = 1;

    public bool Loops { get; set; }

    /// <summary>The delay before the first particle, in seconds.</summary>
    public float Delay { get; set; }

    /// <summary>New particles per second.</summary>
    public float ParticlesPerSecond { get; set; }

    /// <summary>New particles per unit of distance that the object moves.</summary>
    public float ParticlesPerUnit { get; set; }

    public Burst[] Bursts { get; set; } = [];

    public int MaxParticles { get; set; } = 1000;

    public ParticleShape Shape { get; set; } = ParticleShapes.Ball();

    public RandomRange Lifetime { get; set; } = 1;

    public RandomRange Speed { get; set; } = 1;

    public RandomRange Size { get; set; } = 0.2f;

    /// <summary>The initial rotation in degrees.</summary>
    public RandomRange Angle { get; set; }

    /// <summary>The rotation in degrees per second.</summary>
    public RandomRange Spin { get; set; }

    /// <summary>Each particle has one of these colours.</summary>
    public Color[] Colors { get; set; } = [Color.White];

    /// <summary>
    /// Each particle shows one of these pictures. With <see cref="AnimatesPictures"/> it shows all of them one after
    /// the other.
    /// </summary>
    public Sprite[] Pictures { get; set; } = [ParticlePictures.Glow];

    public bool AnimatesPictures { get; set; }

    public Curve SizeOverLife { get; set; } = Constant;

    /// <summary>Multiplied with the colour of each particle.</summary>
    public Gradient ColorOverLife { get; set; } = Gradient.Fade;

    /// <summary>The acceleration, such as (0, -9.8, 0) for falling objects.</summary>
    public Vector3 Gravity { get; set; }

    /// <summary>The air resistance. With 1, about a third of the speed remains after a second.</summary>
    public float Drag { get; set; }

    /// <summary>The speed at which particles drift from side to side, like petals.</summary>
    public float DriftSpeed { get; set; }

    /// <summary>The rotation of all particles around the object's vertical axis, in degrees per second.</summary>
    public float OrbitSpeed { get; set; }

    /// <summary>
    /// Whether existing particles move with the object. Their positions are then relative to the object.
    /// </summary>
    public bool MovesWithObject { get; set; }

    public ParticleFacing Facing { get; set; }

    /// <summary>
    /// Stretches particles with <c>ParticleFacing.Motion</c> by the distance that they cover in this many seconds.
    /// </summary>
    public float StretchSeconds { get; set; }

    /// <summary>With 0, particles cover the background. With 1, they only add light to it.</summary>
    public float Glow { get; set; }

    /// <summary>How long the trail behind a particle lasts, in seconds.</summary>
    public float TrailSeconds { get; set; }

    /// <summary>The width of the trail at the particle, relative to the particle's size.</summary>
    public float TrailWidth { get; set; } = 0.6f;

    /// <summary>Whether the system starts automatically when it is enabled.</summary>
    public bool PlaysOnEnable { get; set; } = true;

    /// <summary>Whether the system starts as if it had been running for a while.</summary>
    public bool IsPrewarmed { get; set; }

    public ParticleEndAction EndAction { get; set; }

    /// <summary>Use a generator with a fixed seed for an effect that always looks the same.</summary>
    public Random Random { get; set; } = Random.Shared;

    /// <summary>Whether the system still creates particles.</summary>
    public bool IsPlaying { get; private set; }

    /// <summary>
    /// The active particles, for reading and writing. The span is valid until the next particle is created or removed.
    /// </summary>
    public Span<Particle> Particles => particles.AsSpan(0, count);

    /// <summary>Starts from the beginning. Existing particles continue.</summary>
    public void Play(bool withChildren = true)
    {
        (time, pendingParticles, lastPosition, IsPlaying, hasBegun) = (-Delay, 0, Object.Position, true, true);
        if (withChildren)
            ForEachChildSystem(static system => system.Play());
        if (!IsPrewarmed)
            return;
        for (var remaining = Duration + Lifetime.High; remaining > 0; remaining -= 0.05f)
            Advance(0.05f);
    }

    /// <summary>Creates no more particles. Existing ones continue until their end.</summary>
    public void Stop(bool withChildren = true)
    {
        IsPlaying = false;
        if (withChildren)
            ForEachChildSystem(static system => system.Stop());
    }

    /// <summary>Removes all particles.</summary>
    public void Clear(bool withChildren = true)
    {
        count = 0;
        if (withChildren)
            ForEachChildSystem(static system => system.Clear());
    }

    /// <summary>Creates particles immediately, even if the system is not playing.</summary>
    public void Emit(int number) => Emit(number, Object.Position);

    /// <summary>Whether there are no particles and no more will be created.</summary>
    public bool IsOver(bool withChildren = true)
    {
        if (IsPlaying || count > 0)
            return false;
        return !withChildren || AreChildrenOver(Object);

        static bool AreChildrenOver(SceneObject parent)
        {
            for (var i = 0; i < parent.Children.Count; i++)
                if (parent.Children[i] is { IsActive: true } child
                    && (child.Get<ParticleSystem>() is { IsActiveAndEnabled: true } system
                        ? !system.IsOver() : !AreChildrenOver(child)))
                    return false;
            return true;
        }
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        var canvas = Object.GetInParents<Canvas>();
        var isOnScreenCanvas = canvas is { Root.Mode: not CanvasMode.World };
        if (isOnScreenCanvas)
            canvasGraphic ??= Object.Add<ParticleGraphic>(added => added.System = this);
        if (canvasGraphic is not null)
            (canvasGraphic.Canvas, canvasGraphic.Enabled) = (canvas, isOnScreenCanvas);
        Clear(withChildren: false);
        if (PlaysOnEnable)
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
        if (EndAction == ParticleEndAction.None || !hasBegun || !IsOver())
            return;
        hasBegun = false;
        if (EndAction == ParticleEndAction.Destroy)
            Object.Destroy();
        else
            Object.SetActive(false);
    }

    /// <summary>
    /// Calls the action for the closest particle systems below this object. The action itself continues with the
    /// systems below those.
    /// </summary>
    void ForEachChildSystem(Action<ParticleSystem> action)
    {
        Visit(Object, action);

        static void Visit(SceneObject parent, Action<ParticleSystem> action)
        {
            for (var i = 0; i < parent.Children.Count; i++)
                if (parent.Children[i].Get<ParticleSystem>() is { } system)
                    action(system);
                else
                    Visit(parent.Children[i], action);
        }
    }
}
