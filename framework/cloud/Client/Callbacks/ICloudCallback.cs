namespace Vek.Cloud.Client.Callbacks;

/// <summary>Marks an object that can be passed to <see cref="ICloud.RegisterCallbacks"/>.</summary>
public interface ICloudCallback;
