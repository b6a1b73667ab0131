namespace Korvu.Utilities;

/// <summary>Destroys its object at the start, in every build. Currently unused.</summary>
public sealed class HideInProduction : Component
{
    protected override void Start() => Object.Destroy();
}
