namespace Korvu.Utilities;

/// <summary>
/// Hides an object from players by destroying it at the start. Currently unused: tools for developers check
/// <c>BuildKind</c> instead.
/// </summary>
public sealed class HideInProduction : Component
{
    protected override void Start() => Object.Destroy();
}
