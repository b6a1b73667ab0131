/*
 * Drives the game world through xUnit tests, checking component callbacks, transforms, routines,
 * async methods and scene changes. Scene objects are created without being handed a world, yet
 * world.Find finds them, so the world has to exist before the first object. Nothing advances on
 * its own: a test changes something, calls RunFrame with the seconds that the frame lasts, and
 * then looks at what happened. RecordingComponent writes down the callbacks it gets and also
 * serves as the host for routines.
 */
using System.Collections;
using System.Numerics;
using Korvu.Engine.Diagnostics;
using Korvu.Engine.Routines;
using Korvu.Engine.Scenes;
using Korvu.Engine.Tasks;

namespace Korvu.Engine.Tests;

public sealed class WorldTests : IDisposable
{
    /// <summary>
    /// xUnit creates a new instance of this class for each test case, so objects and clock time do
    /// not carry over from one test to the next.
    /// </summary>
    readonly World world = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void Components_are_not_called_while_their_object_is_inactive()
    {
        // The child is not inactive itself. Its parent's state is enough to hold back even
        // OnCreate, so Calls is still empty after a whole frame.
        var parent = new SceneObject("parent", active: false);
        var component = new SceneObject("child", parent).Add<RecordingComponent>();
        world.RunFrame(0.1f);
        Assert.Equal("", component.Calls);
    }

    [Fact]
    public void Component_methods_run_in_the_right_order()
    {
        var parent = new SceneObject("parent", active: false);
        var component = new SceneObject("child", parent).Add<RecordingComponent>();
        world.RunFrame(0.1f);
        parent.SetActive(true);
        world.RunFrame(0.1f);
        parent.SetActive(false);
        world.RunFrame(0.1f);
        parent.SetActive(true);
        world.RunFrame(0.1f);
        parent.Destroy();
        world.RunFrame(0.1f);
        // The first frame adds nothing. Activation then gives "create enable start update",
        // deactivation "disable", and the second activation "enable update" without another create
        // or start. Destroy does not take effect at once, so the last frame still calls Update
        // before "disable destroy".
        Assert.Equal("create enable start update disable enable update update disable destroy ", component.Calls);
    }

    [Fact]
    public void A_destroyed_object_stays_alive_until_the_end_of_the_frame()
    {
        var parent = new SceneObject("parent");
        var component = new SceneObject("child", parent).Add<RecordingComponent>();
        // Destroying the parent also destroys the child with its component, but only when the
        // frame ends.
        parent.Destroy();
        Assert.True(component.IsAlive());
        world.RunFrame(0.1f);
        Assert.False(component.IsAlive());
    }

    [Fact]
    public void An_object_keeps_its_position_in_the_world_when_its_parent_changes()
    {
        var parent = new SceneObject("parent") { LocalPosition = new(1, 2, 3), LocalAngles = new(0, 90, 0) };
        var child = new SceneObject("child") { LocalPosition = new(5, 0, 0) };
        // The child is (4, -2, -3) away from the parent, and the parent is turned, so SetParent
        // has to compute a new local position. With an unchanged local position of (5, 0, 0) the
        // child would move to a point 5 units from (1, 2, 3).
        child.SetParent(parent);
        Assert.True(Vector3.Distance(new(5, 0, 0), child.Position) < 1e-4f);
    }

    [Fact]
    public void An_object_faces_to_the_right_after_a_turn_of_90_degrees_about_the_y_axis()
    {
        var turned = new SceneObject("turned") { LocalAngles = new(0, 90, 0) };
        // The tolerance allows for the rounding of sines and cosines in single precision.
        Assert.True(Vector3.Distance(Vector3.UnitX, turned.Forward) < 1e-4f);
    }

    [Fact]
    public void An_object_returns_the_angles_that_were_set()
    {
        var turned = new SceneObject("turned") { LocalAngles = new(20, 300, 45) };
        // An equivalent angle such as -60 instead of 300 would fail here, because the distance
        // would be 360.
        Assert.True(Vector3.Distance(new(20, 300, 45), turned.LocalAngles) < 1e-2f);
    }

    [Fact]
    public void A_routine_waits_for_what_it_yields()
    {
        var host = new SceneObject("host").Add<RecordingComponent>();
        var log = new List<string>();
        // StartRoutine runs the routine up to its first yield before it returns, so "first" is
        // logged without a frame.
        var routine = host.StartRoutine(Outer());
        Assert.Equal(["first"], log);
        world.RunFrame(0.1f);
        // Inner starts in the same frame in which Outer yields it.
        Assert.Equal(["first", "second", "inner"], log);
        world.RunFrame(0.1f);
        world.RunFrame(0.1f);
        Assert.Equal("inner", log[^1]);
        // The wait of 0.25 seconds began in the first frame. The next two frames bring it to 0.2
        // and this one to 0.3, and Outer continues in the same frame in which Inner ends.
        world.RunFrame(0.1f);
        Assert.Equal("done", log[^1]);
        Assert.True(routine.IsDone);

        IEnumerator Outer()
        {
            log.Add("first");
            yield return null;
            log.Add("second");
            yield return Inner();
            log.Add("done");
        }

        IEnumerator Inner()
        {
            log.Add("inner");
            yield return Wait.Seconds(0.25);
        }
    }

    [Fact]
    public void A_routine_that_waits_for_the_end_of_each_frame_continues_once_per_frame()
    {
        var frameCount = 0;
        new SceneObject("host").Add<RecordingComponent>().StartRoutine(CountFrames());
        for (var i = 0; i < 3; i++)
            world.RunFrame(0.1f);
        Assert.Equal(3, frameCount);

        IEnumerator CountFrames()
        {
            // The limit of 100 ends the test with a wrong count, instead of an endless loop, if
            // the routine were continued repeatedly within one frame.
            for (; frameCount < 100; frameCount++)
                yield return Wait.EndOfFrame;
        }
    }

    [Theory]
    [InlineData("first step")]
    [InlineData("second step")]
    [InlineData("after the second step")]
    public void Routines_of_a_deactivated_object_end_with_their_finally_blocks(string timeOfDeactivation)
    {
        // The three cases deactivate the host from within StartRoutine, from within the routine
        // during a frame, and from outside between frames. In the first two the iterator is still
        // running at that moment, so its finally block can only run after the step has reached its
        // yield.
        var host = new SceneObject("host").Add<RecordingComponent>();
        var hasCleanedUp = false;
        var routine = host.StartRoutine(Steps());
        world.RunFrame(0.1f);
        DeactivateIfTimeIs("after the second step");
        Assert.True(hasCleanedUp);
        Assert.True(routine.IsDone);

        IEnumerator Steps()
        {
            try
            {
                DeactivateIfTimeIs("first step");
                yield return null;
                DeactivateIfTimeIs("second step");
                yield return null;
            }
            finally
            {
                hasCleanedUp = true;
            }
        }

        void DeactivateIfTimeIs(string time)
        {
            if (time == timeOfDeactivation)
                host.Object.SetActive(false);
        }
    }

    [Fact]
    public void An_async_method_only_continues_during_a_frame_and_uses_the_clock_of_the_world()
    {
        var completion = MainThread.CreateCompletionSource();
        var resumeCount = 0;
        _ = AwaitTwice();
        completion.SetResult();
        // SetResult does not run the rest of AwaitTwice itself; that waits for the next frame.
        Assert.Equal(0, resumeCount);
        world.RunFrame(0.1f);
        Assert.Equal(1, resumeCount);
        world.RunFrame(0.5f);
        Assert.Equal(1, resumeCount);
        // The delay of 1 second starts in the first frame. After 0.5 seconds it is still pending,
        // and after 1.1 it is over, however little real time has passed.
        world.RunFrame(0.6f);
        Assert.Equal(2, resumeCount);

        async Task AwaitTwice()
        {
            await completion.Task;
            resumeCount++;
            await world.MainThread.Delay(1);
            resumeCount++;
        }
    }

    [Fact]
    public void A_new_scene_only_replaces_the_old_one_when_its_activation_is_allowed()
    {
        new SceneObject("old");
        world.Register("next", _ => new SceneObject("new"));
        var load = world.LoadScene("next", allowActivation: false);
        // This frame may load the scene but must not activate it, so "old" is still there.
        world.RunFrame(0.1f);
        Assert.NotNull(world.Find("old"));
        load.AllowActivation = true;
        world.RunFrame(0.1f);
        Assert.Null(world.Find("old"));
        // Objects that the registered callback creates belong to the scene being loaded, not to
        // the one it replaces.
        Assert.Equal("next", world.Find("new")!.Scene.Name);
    }

    [Fact]
    public void A_new_scene_replaces_all_objects_except_those_that_are_kept_across_scenes()
    {
        new SceneObject("old");
        new SceneObject("kept").KeepAcrossScenes();
        world.Register("next", _ => new SceneObject("new"));
        world.LoadScene("next");
        world.RunFrame(0.1f);
        Assert.Null(world.Find("old"));
        Assert.NotNull(world.Find("kept"));
        Assert.Equal("next", world.Find("new")!.Scene.Name);
    }

    [Fact]
    public void A_missing_game_file_ends_the_game_with_an_error_that_names_the_file()
    {
        new SceneObject("reader").Add<MissingFontLoader>();
        // The exception leaves Update and passes through RunFrame to the caller. Its message has
        // the full path that Font.Load makes from the short name "none".
        var error = Assert.Throws<AssetException>(() => world.RunFrame(0.1f));
        Assert.Contains("art/fonts/none.ttf", error.Message);
    }

    sealed class MissingFontLoader : Component
    {
        protected override void Update() => Text.Font.Load("none");
    }

    sealed class RecordingComponent : Component
    {
        /// <summary>
        /// Each callback appends its name and a space, so an expected text also ends with a space.
        /// </summary>
        public string Calls { get; private set; } = "";

        protected override void OnCreate() => Calls += "create ";

        protected override void OnEnable() => Calls += "enable ";

        protected override void Start() => Calls += "start ";

        protected override void Update() => Calls += "update ";

        protected override void OnDisable() => Calls += "disable ";

        protected override void OnDestroy() => Calls += "destroy ";
    }
}
