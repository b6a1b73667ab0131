/*
 * Checks two kinds of singleton: components, where the first live instance wins, and settings
 * objects, which can come from a registered resource. The component tests add a component to a
 * scene object and then read Instance, HasInstance or Initialised. The settings tests compare
 * Volume, whose default of 1 tells a newly created object from a registered one with another
 * value. Each settings class has its own resource path and is used by one test, so these tests do
 * not affect each other.
 */
using Korvu.Engine.Scenes;
using Quorvell.Singleton;

namespace Korvu.Framework.Tests.Objects;

public sealed class SingletonTests : IDisposable
{
    readonly World world = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void Only_the_first_of_two_instances_survives()
    {
        var first = new SceneObject("first").Add<UniqueComponent>();
        var second = new SceneObject("second").Add<UniqueComponent>();
        world.RunFrame(0.1f);
        // Checked after a frame, so the duplicate may be removed with a short delay.
        Assert.False(second.IsAlive());
        Assert.Same(first, UniqueComponent.Instance);
    }

    [Fact]
    public void An_instance_moves_to_the_persistent_scene()
    {
        var instance = new SceneObject("instance").Add<UniqueComponent>();
        world.RunFrame(0.1f);
        Assert.Same(world.PersistentScene, instance.Object.Scene);
    }

    [Fact]
    public void A_new_instance_can_follow_a_destroyed_one()
    {
        // Reading Instance does not create a component, and nothing may be left from an earlier
        // test.
        Assert.Null(UniqueComponent.Instance);
        var first = new SceneObject("first").Add<UniqueComponent>();
        first.Object.DestroyNow();
        // The destroyed instance has to give up its place at once, without a frame in between, or
        // the next one would count as a duplicate.
        Assert.False(UniqueComponent.HasInstance);
        var next = new SceneObject("next").Add<UniqueComponent>();
        Assert.Same(next, UniqueComponent.Instance);
    }

    [Fact]
    public void A_destroyed_instance_is_no_longer_initialised()
    {
        var instance = new SceneObject("instance").Add<UniqueComponent>();
        Assert.True(instance.Initialised);
        instance.Object.DestroyNow();
        // The C# object can still be read after its destruction and must then report false.
        Assert.False(instance.Initialised);
    }

    [Fact]
    public void A_component_that_cannot_initialise_does_not_become_the_instance()
    {
        new SceneObject("broken").Add<BrokenComponent>();
        Assert.False(BrokenComponent.HasInstance);
        Assert.Null(BrokenComponent.Instance);
    }

    [Fact]
    public void Settings_are_loaded_from_their_resource()
    {
        // Registered before the first use of Instance. The value 5 differs from the default, which
        // proves that this factory was used.
        Korvu.Engine.Storage.Resources.Register("Tests/Loaded", () => new LoadedSettings { Volume = 5 });
        Assert.Equal(5, LoadedSettings.Instance!.Volume);
    }

    [Fact]
    public void Settings_without_a_resource_are_created_only_if_their_attribute_allows_it()
    {
        // Neither class has a registered resource; they differ in CreateDefaultAsset.
        Assert.Equal(1, DefaultSettings.Instance!.Volume);
        Assert.Null(MissingSettings.Instance);
    }

    [Fact]
    public void Changes_to_copied_settings_do_not_affect_the_resource()
    {
        var resource = new CopiedSettings();
        Korvu.Engine.Storage.Resources.Register("Tests/Copied", () => resource);
        CopiedSettings.Instance!.Volume = 5;
        // The factory hands out the same object each time, so DuplicateAsset has to make the copy.
        // Reading Instance again still gives 5, so the copy is kept and not made anew for each
        // access.
        Assert.Equal((5, 1), (CopiedSettings.Instance.Volume, resource.Volume));
    }

    sealed class UniqueComponent : MonoSingleton<UniqueComponent>;

    sealed class BrokenComponent : MonoSingleton<BrokenComponent>
    {
        /// <summary>
        /// Returning false refuses the component, so it must not show up as the instance.
        /// </summary>
        public override bool Initialise() => false;
    }

    [ScriptableSingleton("Tests/Loaded")]
    sealed class LoadedSettings : ScriptableSingleton<LoadedSettings>
    {
        public int Volume = 1;
    }

    [ScriptableSingleton("Tests/Copied", DuplicateAsset = true)]
    sealed class CopiedSettings : ScriptableSingleton<CopiedSettings>
    {
        public int Volume = 1;
    }

    [ScriptableSingleton("Tests/Default", CreateDefaultAsset = true)]
    sealed class DefaultSettings : ScriptableSingleton<DefaultSettings>
    {
        public readonly int Volume = 1;
    }

    [ScriptableSingleton("Tests/Missing")]
    sealed class MissingSettings : ScriptableSingleton<MissingSettings>;
}
