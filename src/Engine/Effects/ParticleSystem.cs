using Korvu.Engine.Animation;
using Korvu.Engine.Canvases;

namespace Korvu.Engine.Effects;

/// <summary>Creates and draws many short-lived pictures, such as sparks, smoke, petals or coins.</summary>
public sealed partial class ParticleSystem : Renderer
{
    const int PointsPerTrail = 8;

    static readonly Curve ConstantOne = new([(0, 1)]);

    readonly QuadBatcher worldQuads = new();
    Particle[] particles = new Particle[16];
    Vector3[] trailPoints = [];
    ParticleGraphic? canvasGraphic;
    Vector3 lastPosition;
    float pendingParticleCount, secondsSinceLoopStart, secondsSinceTrailPoint;
    int particleCount;
    bool isEndActionPending;

    public float Duration { get; set; } = 1;

    public bool Loops { get; set; }

    public float Delay { get; set; }

    public float ParticlesPerSecond { get; set; }

    public float ParticlesPerUnitMoved { get; set; }

    public Burst[] Bursts { get; set; } = [];

    public int MaxParticles { get; set; } = 1000;

    public EmissionShape EmissionShape { get; set; } = EmissionShapes.Ball();

    public RandomRange Lifetime { get; set; } = 1;

    public RandomRange Speed { get; set; } = 1;

    /// <summary>The height of a new particle's picture.</summary>
    public RandomRange Size { get; set; } = 0.2f;

    /// <summary>The initial rotation, in degrees.</summary>
    public RandomRange Angle { get; set; }

    /// <summary>In degrees per second.</summary>
    public RandomRange Spin { get; set; }

    public Color[] Colors { get; set; } = [Color.White];

    public Sprite[] Pictures { get; set; } = [ParticlePictures.Glow];

    /// <summary>Whether each particle shows all pictures one after the other, instead of a random one.</summary>
    public bool AnimatesPictures { get; set; }

    public Curve SizeOverLife { get; set; } = ConstantOne;

    public Gradient ColorOverLife { get; set; } = Gradient.Fade;

    public Vector3 Acceleration { get; set; }

    /// <summary>With 1, about a third of the speed remains after a second.</summary>
    public float Drag { get; set; }

    /// <summary>The highest speed at which particles move to and fro.</summary>
    public float SwaySpeed { get; set; }

    /// <summary>In degrees per second around the object's vertical axis.</summary>
    public float OrbitSpeed { get; set; }

    /// <summary>If true, the positions in <see cref="Particles"/> are relative to the object.</summary>
    public bool ParticlesMoveWithObject { get; set; }

    public ParticleFacing Facing { get; set; }

    /// <summary>
    /// With <see cref="ParticleFacing.AlongMotion"/>, each particle is stretched by the distance that it covers in this
    /// many seconds.
    /// </summary>
    public float MotionBlurSeconds { get; set; }

    /// <summary>With 0, particles cover the background. With 1, they only add light to it.</summary>
    public float Glow { get; set; }

    public float TrailSeconds { get; set; }

    /// <summary>Relative to the particle's size.</summary>
    public float RelativeTrailWidth { get; set; } = 0.6f;

    public bool PlaysOnEnable { get; set; } = true;

    /// <summary>Whether the system starts as if it had been running for a while.</summary>
    public bool IsPrewarmed { get; set; }

    public ParticleEndAction EndAction { get; set; }

    public Random Random { get; set; } = Random.Shared;

    /// <summary>Whether the system still creates particles.</summary>
    public bool IsPlaying { get; private set; }

    /// <summary>The span is valid until the next particle is created or removed.</summary>
    public Span<Particle> Particles => particles.AsSpan(0, particleCount);

    public void Play(bool withChildren = true)
    {
        (secondsSinceLoopStart, pendingParticleCount, lastPosition) = (-Delay, 0, Object.Position);
        (IsPlaying, isEndActionPending) = (true, true);
        if (withChildren)
            ForEachSystemBelow(Object, static system => system.Play());
        if (!IsPrewarmed)
            return;
        for (var remainingSeconds = Duration + Lifetime.High; remainingSeconds > 0; remainingSeconds -= 0.05f)
            Advance(0.05f);
    }

    /// <summary>Existing particles remain until the end of their lifetime.</summary>
    public void Stop(bool withChildren = true)
    {
        IsPlaying = false;
        if (withChildren)
            ForEachSystemBelow(Object, static system => system.Stop());
    }

    public void Clear(bool withChildren = true)
    {
        particleCount = 0;
        if (withChildren)
            ForEachSystemBelow(Object, static system => system.Clear());
    }

    public void Emit(int number) => Emit(number, Object.Position);

    public bool IsOver(bool withChildren = true)
    {
        if (IsPlaying || particleCount > 0)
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
        var belongsToScreenCanvas = canvas is { Root.Mode: not CanvasMode.World };
        if (belongsToScreenCanvas)
            canvasGraphic ??= Object.Add<ParticleGraphic>(graphic => graphic.ParticleSystem = this);
        if (canvasGraphic is not null)
            (canvasGraphic.Canvas, canvasGraphic.Enabled) = (canvas, belongsToScreenCanvas);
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
        if (EndAction == ParticleEndAction.None || !isEndActionPending || !IsOver())
            return;
        isEndActionPending = false;
        if (EndAction == ParticleEndAction.Destroy)
            Object.Destroy();
        else
            Object.SetActive(false);
    }

    /// <summary>
    /// Leaves out systems below a child system, because the child's own Play, Stop or Clear includes them.
    /// </summary>
    static void ForEachSystemBelow(SceneObject parent, Action<ParticleSystem> action)
    {
        for (var i = 0; i < parent.Children.Count; i++)
            if (parent.Children[i].Get<ParticleSystem>() is { } system)
                action(system);
            else
                ForEachSystemBelow(parent.Children[i], action);
    }
}
