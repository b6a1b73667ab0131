namespace Korvu.Utilities;

/// <summary>Destroys its object in every build, despite the name. Currently unused.</summary>
public sealed class HideInProduction : Component
{
    protected override void Start() => Object.Destroy();
}
