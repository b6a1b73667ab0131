/*
 * Exercises the animator by building a two-level scene, running frames of chosen length and
 * comparing the arm's local position with values worked out by hand. The constructor builds the
 * same controller for each test: a looping idle state, a hit state reached by trigger and flag,
 * and an additive layer switched by an integer. Parameters are set first and take effect in the
 * next frame, so each test alternates between setting and running. The last tests need no scene
 * and sample curves directly.
 */
using System.Numerics;
using Korvu.Engine.Animation;
using Korvu.Engine.Scenes;

namespace Korvu.Engine.Tests;

public sealed class AnimatorTests : IDisposable
{
    const float IdleSeconds = 2, HitSeconds = 1;

    /// <summary>
    /// Field initializers run before the constructor body, so the world exists before the scene
    /// objects are built. They are not handed a world, yet its frames advance them.
    /// </summary>
    readonly World world = new();
    readonly SceneObject arm;
    readonly Animator animator;

    public AnimatorTests()
    {
        var body = new SceneObject("body");
        // The offset of 1 on X is the rest position to which clip movement is added, so idle at
        // its peak gives (1, 1, 0).
        arm = new SceneObject("arm", body) { LocalPosition = new(1, 0, 0) };
        var controller = new AnimatorController().DeclareParameters("Unused");
        var movementLayer = controller.AddLayer("Moves");
        var idle = movementLayer.AddState("Idle",
            new AnimationClip("idle", IdleSeconds, loops: true)
                .Move("arm", (0, Vector3.Zero), (IdleSeconds / 2, Vector3.UnitY), (IdleSeconds, Vector3.Zero)));
        // A single key holds the arm at Z 4 for the whole second, which makes blend weights
        // readable from Z.
        var hit = movementLayer.AddState("Hit", new AnimationClip("hit", HitSeconds).Move("arm", (0, new(0, 0, 4))))
            .AddBehaviour<RecordingBehaviour>();
        movementLayer.AnyState.AddTransition(hit, blendSeconds: 0.5f).OnTrigger("Hit").When("Armed", true);
        hit.AddTransition(idle, blendSeconds: 0).AfterClip();
        var additiveLayer = controller.AddLayer("Additive", isAdditive: true);
        var off = additiveLayer.AddState("Off");
        var on = additiveLayer.AddState("On", new AnimationClip("on", 1).Move("arm", (0, new(10, 0, 0))));
        off.AddTransition(on, blendSeconds: 0).When("Mode", 2);
        // The lambda's parameter is the new component and hides the field, which is assigned only
        // once Add has returned.
        animator = body.Add<Animator>(animator => animator.Controller = controller);
    }

    public void Dispose() => world.Dispose();

    [Fact]
    public void A_transition_waits_for_all_its_conditions()
    {
        world.RunFrame(1);
        // The trigger has to outlast the next frame, in which Armed is still false, because it is
        // not set again before Hit is expected.
        animator.SetTrigger("Hit");
        world.RunFrame(1);
        Assert.Equal("Idle", animator.CurrentState()!.Name);
        animator.SetBool("Armed", true);
        world.RunFrame(1);
        Assert.Equal("Hit", animator.CurrentState()!.Name);
    }

    [Fact]
    public void A_transition_blends_the_poses()
    {
        world.RunFrame(1);
        AssertArmPosition(new(1, 1, 0));
        StartHit();
        AssertArmPosition(new(1, 1, 0));
        world.RunFrame(0.25f);
        Assert.True(animator.IsBlending());
        // Half of the 0.5 second blend has passed, so Z is about halfway between 0 and 4.
        Assert.InRange(arm.LocalPosition.Z, 1.9f, 2.1f);
        world.RunFrame(0.25f);
        AssertArmPosition(new(1, 0, 4));
    }

    [Fact]
    public void A_trigger_starts_only_one_transition()
    {
        world.RunFrame(1);
        StartHit();
        world.RunFrame(HitSeconds);
        world.RunFrame(1);
        Assert.Equal("Idle", animator.CurrentState()!.Name);
        // Armed stays true after the hit, so only the used-up trigger keeps Hit from being entered
        // a second time.
        Assert.Equal(["enter", "exit"], animator.GetBehaviour<RecordingBehaviour>()!.Calls);
    }

    [Fact]
    public void An_additive_layer_adds_its_movement_to_the_other_layers()
    {
        animator.SetInteger("Mode", 2);
        world.RunFrame(1);
        // Rest 1 plus additive 10 gives X 11, while Y 1 still comes from idle.
        AssertArmPosition(new(11, 1, 0));
        world.RunFrame(1);
        AssertArmPosition(new(11, 0, 0));
    }

    [Fact]
    public void A_state_can_start_in_the_middle_of_its_clip()
    {
        animator.Play("Idle", normalizedTime: 0.5f);
        // Starting at 1 second and running 1 more reaches the loop point, where Y is 0. A start
        // from the beginning would give Y 1.
        world.RunFrame(IdleSeconds / 2);
        AssertArmPosition(new(1, 0, 0));
    }

    [Fact]
    public void An_animator_with_double_speed_needs_half_the_time()
    {
        animator.Speed = 2;
        world.RunFrame(IdleSeconds / 4);
        AssertArmPosition(new(1, 1, 0));
        world.RunFrame(IdleSeconds / 4);
        AssertArmPosition(new(1, 0, 0));
    }

    [Fact]
    public void A_declared_parameter_can_be_set_even_if_no_transition_uses_it()
    {
        animator.SetInteger("Unused", 3);
        Assert.Equal(3, animator.GetInteger("Unused"));
    }

    [Fact]
    public void A_curve_passes_through_its_points()
    {
        var curve = new Curve([(0, 0), (1, 2), (2, 1)]);
        Assert.Equal((0f, 2f, 1f), (curve[0], curve[1], curve[2]));
    }

    [Fact]
    public void A_curve_is_constant_before_its_first_and_after_its_last_point()
    {
        var curve = new Curve([(0, 0), (1, 2), (2, 1)]);
        Assert.Equal((0f, 1f), (curve[-1], curve[3]));
    }

    [Fact]
    public void A_curve_stays_between_its_lowest_and_highest_point()
    {
        var curve = new Curve([(0, 0), (1, 2), (2, 1)]);
        // Samples run from 0 to 1.98 in steps of 0.02, so an overshoot around the peak at 1 would
        // be caught.
        Assert.All(Enumerable.Range(0, 100), i => Assert.InRange(curve[i * 0.02f], 0, 2));
    }

    [Fact]
    public void The_linear_curve_is_straight() => Assert.Equal(0.25f, Curve.Linear[0.25f], 5);

    void StartHit()
    {
        animator.SetTrigger("Hit");
        animator.SetBool("Armed", true);
        // The frame is as long as the idle clip, so the arm ends where it was before the frame.
        world.RunFrame(IdleSeconds);
    }

    /// <summary>
    /// Compares by distance, since blending and key interpolation leave small rounding errors.
    /// </summary>
    void AssertArmPosition(Vector3 expected) =>
        Assert.True(Vector3.Distance(expected, arm.LocalPosition) < 1e-3f,
            $"Expected {expected}, saw {arm.LocalPosition}.");

    sealed class RecordingBehaviour : StateBehaviour
    {
        public List<string> Calls { get; } = [];

        public override void OnEnter(Animator animator, AnimatorState state, int layerIndex) => Calls.Add("enter");

        public override void OnExit(Animator animator, AnimatorState state, int layerIndex) => Calls.Add("exit");
    }
}
