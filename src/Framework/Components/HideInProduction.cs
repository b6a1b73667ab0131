namespace Korvu.Utilities;

/// <summary>Takes its object away as soon as it starts. Idle: what only developers see asks <c>BuildKind</c>.</summary>
public sealed class HideInProduction : Component
{
    protected override void Start() => Object.Destroy();
}
