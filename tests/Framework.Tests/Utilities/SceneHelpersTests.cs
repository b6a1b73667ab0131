using System.Numerics;
using Korvu.Engine.Scenes;
using Korvu.Utilities;
using Quorvell;
using Quorvell.Attributes;
using Quorvell.Utility;

namespace Korvu.Framework.Tests.Utilities;

public sealed class SceneHelpersTests : IDisposable
{
    readonly World world = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void Objects_are_found_by_their_path()
    {
        var canvas = new SceneObject("Canvas");
        var panel = new SceneObject("Panel", canvas, active: false);
        var button = new SceneObject("Button", panel);
        Assert.Same(panel, GameObjectUtilities.FindFromPath("/Canvas/Panel/", false));
        // In a path, ".." stands for any number of levels. Inactive objects after it are only found with "true".
        Assert.Null(GameObjectUtilities.FindFromPath("../Button", false));
        Assert.Same(button, GameObjectUtilities.FindFromPath("../Button", true));
        Assert.Same(button, GameObjectUtilities.FindFromPath("Canvas/../Button", true));
        Assert.Null(GameObjectUtilities.FindFromPath("//", true));
        Assert.Throws<InvalidOperationException>(() => GameObjectUtilities.FindFromPath("Canvas/..", true));
        Assert.Equal("/Canvas/Panel/Button", Helpers.GetGameObjectPath(button));
    }

    [Fact]
    public void An_ignored_object_keeps_its_layer_but_its_descendants_do_not()
    {
        var canvas = new SceneObject("Canvas");
        var panel = new SceneObject("Panel", canvas);
        var button = new SceneObject("Button", panel);
        Helpers.SetLayerRecursively(canvas, 5, false, [panel]);
        Assert.Equal((0, 0, 5), (canvas.Layer, panel.Layer, button.Layer));
    }

    [Fact]
    public void Smoothing_does_not_depend_on_the_frame_rate()
    {
        Assert.Equal(7.5f, Helpers.ExponentialDecayLerp(0f, 10, 2, 0.5f), 4);
        Assert.Equal(5f,
            Helpers.ExponentialDecayLerp(Helpers.ExponentialDecayLerp(0f, 10, 0.5f, 0.5f), 10, 0.5f, 0.5f), 4);
        Assert.Equal(360f, Helpers.ExponentialDecayLerpAngle(350, 10, 1, 0.5f), 3);
    }

    [Fact]
    public void Attenuation_depends_on_the_square_of_the_distance()
    {
        Assert.Equal(0.0625f, Helpers.Attenuation_RadiusFalloff(10, 0.2f, Vector3.Zero, new(10, 0, 0)), 4);
        Assert.Equal(1.78f, Helpers.Attenuation_InnerOuterRadiusFalloff(10, 2, 0, Vector3.Zero, Vector3.Zero), 2);
    }

    [Fact]
    public void A_projection_does_not_depend_on_the_length_of_the_direction() =>
        Assert.Equal(4, Helpers.ScalarProjection(3, 4, 0, 2, false));

    [Fact]
    public void A_component_is_found_once_for_each_field_that_refers_to_an_object()
    {
        var target = new SceneObject("target").Add<Holder>();
        var holder = new SceneObject("holder").Add<Holder>();
        holder.Others = [target, null, target];
        holder.SetPrivateField(target);
        Assert.Equal([holder, holder], ReferenceFinder.FindObjectsReferencingObject(target));
        var referringField = ReferenceFinder.GetFieldsReferencingTarget(target)[0];
        Assert.Equal([0, 2], referringField.indexIdsReferencingTargetScript!);
        Assert.True(referringField.isACollectionVariableType);
    }

    [Fact]
    public void A_field_without_a_value_is_reported_by_name()
    {
        var holder = new SceneObject("holder").Add<Holder>();
        Assert.Contains("Others",
            ComponentExtensions.ValidateSerializableVariablesInternal(holder, true, true, true)!.Message);
        holder.Others = [holder, null];
        Assert.Contains("array element 1", ComponentExtensions.CheckVariablesInternal(holder, "Others")!.Message);
        Assert.Null(ComponentExtensions.ValidateSerializableVariablesInternal(holder, true, true, true, "Others"));
    }

    [Fact]
    public void Lists_are_serialized_but_dictionaries_are_not()
    {
        Assert.False(typeof(Dictionary<int, int>).IsEngineSerialized());
        Assert.True(typeof(List<int[]>).IsEngineSerialized());
    }

    [Fact]
    public void An_object_that_is_released_twice_is_reused_once()
    {
        var recycler = new GameObjectRecycler(new Template("spark", _ => { }), new SceneObject("parent"));
        var (first, second) = (recycler.GetNew(), recycler.GetNew());
        recycler.Release(first);
        recycler.Release(first);
        Assert.Same(first, recycler.GetNew());
        second.DestroyNow();
        recycler.ReleaseAll();
        Assert.False(first.IsActive);
        Assert.Same(first, recycler.GetNew());
        Assert.NotSame(first, recycler.GetNew());
    }

    sealed class Holder : Component
    {
        public Holder?[]? Others;
        [IgnoreValidation] public SceneObject? Optional = null;
        Holder? privateField;

        public void SetPrivateField(Holder value) => privateField = value;
    }
}
