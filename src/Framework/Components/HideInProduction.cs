namespace Korvu.Utilities;

/// <summary>
/// Destroys its object as soon as it starts. Currently unused: tools for developers check <c>BuildKind</c> instead.
/// </summary>
public sealed class HideInProduction : Component
{
    protected override void Start() => Object.Destroy();
}
