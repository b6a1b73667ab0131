using Korvu.Engine.Scenes;
using Quorvell.Singleton;

namespace Korvu.Framework.Tests.Objects;

public sealed class SingletonTests : IDisposable
{
    readonly World world = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void The_first_instance_stays_and_a_second_one_is_destroyed()
    {
        Assert.Null(Only.Instance);
        var first = new SceneObject("first").Add<Only>();
        var second = new SceneObject("second").Add<Only>();
        world.Step(0.1f);
        Assert.False(second.IsAlive());
        Assert.Same(first, Only.Instance);
        Assert.Same(world.PersistentScene, first.Object.Scene);

        first.Object.DestroyNow();
        Assert.False(Only.HasInstance);
        Assert.False(first.Initialised);
        var next = new SceneObject("next").Add<Only>();
        Assert.Same(next, Only.Instance);
    }

    [Fact]
    public void An_instance_that_cannot_initialise_does_not_count()
    {
        new SceneObject("broken").Add<Broken>();
        Assert.False(Broken.HasInstance);
        Assert.Null(Broken.Instance);
    }

    [Fact]
    public void Settings_come_from_their_resource_or_their_defaults()
    {
        Korvu.Engine.Storage.Resources.Register("Tests/Shipped", () => new Shipped { Volume = 5 });
        Assert.Equal(5, Shipped.Instance!.Volume);
        Assert.Equal(1, Default.Instance!.Volume);
        Assert.Null(Missing.Instance);
    }

    [Fact]
    public void Changes_to_a_copy_leave_the_resource_alone()
    {
        var resource = new Copied();
        Korvu.Engine.Storage.Resources.Register("Tests/Copied", () => resource);
        Copied.Instance!.Volume = 5;
        Assert.Equal((5, 1), (Copied.Instance.Volume, resource.Volume));
    }

    sealed class Only : MonoSingleton<Only>;

    sealed class Broken : MonoSingleton<Broken>
    {
        public override bool Initialise() => false;
    }

    [ScriptableSingleton("Tests/Shipped")]
    sealed class Shipped : ScriptableSingleton<Shipped>
    {
        public int Volume = 1;
    }

    [ScriptableSingleton("Tests/Copied", DuplicateAsset = true)]
    sealed class Copied : ScriptableSingleton<Copied>
    {
        public int Volume = 1;
    }

    [ScriptableSingleton("Tests/Default", CreateDefaultAsset = true)]
    sealed class Default : ScriptableSingleton<Default>
    {
        public readonly int Volume = 1;
    }

    [ScriptableSingleton("Tests/Missing")]
    sealed class Missing : ScriptableSingleton<Missing>;
}
