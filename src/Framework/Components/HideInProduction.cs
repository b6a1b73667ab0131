namespace Korvu.Utilities;

/// <summary>Takes its object away as soon as it starts.</summary>
public sealed class HideInProduction : Component
{
    protected override void Start() => Object.Destroy();
}
