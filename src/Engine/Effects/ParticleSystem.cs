using Korvu.Engine.Animation;
using Korvu.Engine.Canvases;

namespace Korvu.Engine.Effects;

/// <summary>
/// Sends out small pictures that live for a moment: sparks, smoke, petals, coins. It begins when its object is switched
/// on, and anew each time. Sizes and speeds grow with the object. Below a canvas it is drawn in its place among the
/// graphics, and counts in their units.
/// </summary>
public sealed partial class ParticleSystem : Renderer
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

    /// <summary>
    /// Each particle shows one of them, or with <see cref="PlaysPictures"/> one after the other in the course of its
    /// life.
    /// </summary>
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

    /// <summary>
    /// Whether particles that have begun still go along with the object; their positions then count from it.
    /// </summary>
    public bool MovesWithObject { get; set; }

    public Facing Facing { get; set; }

    /// <summary>
    /// Makes fast particles longer: by their way in this many seconds. For those that face their motion.
    /// </summary>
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
                    && (child.Get<ParticleSystem>() is { IsActiveAndEnabled: true } system
                        ? !system.IsOver() : !IsOverBelow(child)))
                    return false;
            return true;
        }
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
