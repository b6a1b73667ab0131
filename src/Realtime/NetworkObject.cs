namespace Korvu.Realtime;

/// <summary>Something that every member's device shows, made from a template of that name. It goes when its owner goes.</summary>
public sealed record NetworkObject(int ViewId, int Owner, string Template, object?[] Data);
