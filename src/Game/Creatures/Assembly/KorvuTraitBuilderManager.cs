namespace Korvu.Game.Creatures.Assembly;

/// <summary>The root object of a trait. Each element makes one change to the creature.</summary>
public sealed class KorvuTraitBuilderManager : Component
{
    public List<KorvuTraitBuilderBase?> allTraitElements = [];

    public void BuildTrait(KorvuBuilderController builder) =>
        ForEachElement(element => element.AssignController(builder));

    public void RemoveTrait()
    {
        ForEachElement(element => element.CleanUp());
        // Destroy only takes effect at the end of the frame, so the object is hidden until then.
        Object.SetActive(false);
        Object.Destroy();
    }

    void ForEachElement(Action<KorvuTraitBuilderBase> action)
    {
        foreach (var element in allTraitElements)
        {
            if (element.IsAlive())
                action(element);
            else
                Log.Warning("KorvuTraitBuilder element missing: " + Object.Name);
        }
    }
}
