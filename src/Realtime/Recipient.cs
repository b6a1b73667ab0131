namespace Korvu.Realtime;

/// <summary>Who gets an event, and its place among all that the sender has told him.</summary>
public readonly record struct Recipient(int Actor, int Place);
