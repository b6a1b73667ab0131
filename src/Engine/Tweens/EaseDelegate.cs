namespace Korvu.Engine.Tweens;

/// <summary>Returns the progress of an animation after a fraction of its duration.</summary>
public delegate float EaseDelegate(float _t);
