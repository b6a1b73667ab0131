namespace Korvu.Realtime;

/// <summary>The players who receive an event. <c>All</c> includes the sender.</summary>
public enum ReceiverGroup : byte { Others, All, MasterClient }
