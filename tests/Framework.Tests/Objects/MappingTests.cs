using Korvu.Engine.Scenes;
using Newtonsoft.Json;
using Quorvell;
using Quorvell.Objects;

namespace Korvu.Framework.Tests.Objects;

public sealed class MappingTests : IDisposable
{
    readonly World world = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void A_mapping_returns_values_by_their_keys()
    {
        GenericMapping<string, string?>[] table = [new() { key = "a", value = "1" }, new() { key = null!, value = "2" },
            new() { key = "a", value = "3" }];
        Assert.Equal("3", Assert.Single(table.ToDictionary()).Value);
        Assert.Equal("1", table.Get("a"));
        Assert.Equal("none", table.Get("b", "none"));
        table[0].value = null;
        Assert.False(table.ForValue("a", _ => Assert.Fail()));
        Assert.True(table.ForValue("a", Assert.Null, _nullCheck: false));
    }

    [Theory]
    [InlineData(true, 0)]
    [InlineData(false, 1)]
    public void An_object_in_the_old_and_the_new_group_is_disabled_only_if_states_do_not_persist(
        bool persistStates, int disableCount)
    {
        var (oldObject, sharedObject, newObject) =
            (new SceneObject("old"), new SceneObject("shared"), new SceneObject("new"));
        var counter = sharedObject.Add<DisableCounter>();
        ToggleMapping<char>[] groups =
        [
            new() { key = 'a', value = [oldObject, sharedObject] },
            new() { key = 'b', value = [sharedObject, newObject] },
        ];
        Assert.True(groups.SetActiveToggle('b', persistStates));
        Assert.Equal((false, true, true), (oldObject.IsActive, sharedObject.IsActive, newObject.IsActive));
        Assert.Equal(disableCount, counter.Count);
        Assert.False(groups.SetActiveToggle('c', persistStates));
        Assert.False(sharedObject.IsActive || newObject.IsActive);
    }

    [Fact]
    public void A_component_is_disabled_even_if_another_object_of_its_group_is_destroyed()
    {
        var component = new SceneObject("component").Add<DisableCounter>();
        var destroyedObject = new SceneObject("destroyed");
        ComplexToggleMapping<char>[] groups = [new() { key = 'a', value = [new(component), new(destroyedObject)] }];
        destroyedObject.DestroyNow();
        Assert.False(groups.SetActiveToggle('b'));
        Assert.False(component.Enabled);
        Assert.Equal("[Null]", groups[0].value[1].ToString());
    }

    [Fact]
    public void A_dictionary_is_stored_as_two_lists()
    {
        var json = JsonConvert.SerializeObject(new SerialisableDictionary<int, string> { [3] = "c" });
        Assert.Equal("""{"keys":[3],"values":["c"]}""", json);
        Assert.Equal("c", JsonConvert.DeserializeObject<SerialisableDictionary<int, string>>(json)![3]);
        Assert.ThrowsAny<Exception>(() =>
            JsonConvert.DeserializeObject<SerialisableDictionary<int, string>>("""{"keys":[3]}"""));
    }

    sealed class DisableCounter : Component
    {
        public int Count;

        protected override void OnDisable() => Count++;
    }
}
