using Vek.Network.Service;
using Vek.Network.TransmitProtocol;

namespace Grimtread.Server.Contracts;

/// <summary>Finds a profile by user id, else by device id, else by a social id.</summary>
public sealed class ProfileLoadRequest() : ServiceRequest<ProfileLoadRequest>(ServiceRequestCode.ProfileLoad, new ProfileChannel())
{
    public readonly IntParam UserId = new();
    public readonly StringParam DeviceId = new();
    public readonly StringParam GoogleId = new();
    public readonly StringParam AppleId = new();
    public readonly StringParam FacebookId = new();

    /// <summary>Whether to create the profile when no existing one matches. Only logins set it.</summary>
    public readonly BoolParam AutoCreate = new();

    public override int ExpirationTimestamp => 20_000;
}

public sealed class ProfileLoadResponse() : ServiceResponse<ProfileLoadResponse>(ServiceRequestCode.ProfileLoad, null)
{
    /// <summary>The profile's user id; 0 when there is no such profile or it could not be read.</summary>
    public readonly IntParam UserId = new();
    public readonly StringParam GoogleId = new();
    public readonly StringParam AppleId = new();
    public readonly StringParam FacebookId = new();
    public readonly StringParam Name = new();
    public readonly StringParam Save = new();
}

public sealed class ProfileSaveRequest() : ServiceRequest<ProfileSaveRequest>(ServiceRequestCode.ProfileSave, new ProfileChannel())
{
    public readonly IntParam UserId = new();
    public readonly StringParam UserName = new();

    /// <summary>The saved profile with its <see cref="SaveStamp"/>.</summary>
    public readonly StringParam SaveData = new();
}

public sealed class ProfileSaveResponse() : ServiceResponse<ProfileSaveResponse>(ServiceRequestCode.ProfileSave, null)
{
    /// <summary>Whether the profile was saved; false when the user is unknown or another session has saved in the meantime.</summary>
    public readonly BoolParam Successfully = new();
}

public sealed class ProfileSetCredentialsRequest()
    : ServiceRequest<ProfileSetCredentialsRequest>(ServiceRequestCode.ProfileSetCredentials, new ProfileChannel())
{
    public readonly IntParam UserId = new();
    public readonly StringParam GoogleId = new();
    public readonly StringParam AppleId = new();
    public readonly StringParam FacebookId = new();
}

public sealed class ProfileSetCredentialsResponse()
    : ServiceResponse<ProfileSetCredentialsResponse>(ServiceRequestCode.ProfileSetCredentials, null)
{
    public readonly BoolParam Successfully = new();
}

/// <summary>Moves the devices and social ids of the donor profile to the target profile.</summary>
public sealed class ProfileMergeCredentialsRequest()
    : ServiceRequest<ProfileMergeCredentialsRequest>(ServiceRequestCode.ProfileMergeCredentials, new ProfileChannel())
{
    public readonly IntParam TargetUserId = new();
    public readonly IntParam DonateUserId = new();
}

public sealed class ProfileMergeCredentialsResponse()
    : ServiceResponse<ProfileMergeCredentialsResponse>(ServiceRequestCode.ProfileMergeCredentials, null)
{
    public readonly BoolParam Successfully = new();
}

public sealed class ProfileDetachDeviceRequest()
    : ServiceRequest<ProfileDetachDeviceRequest>(ServiceRequestCode.ProfileDetachDevice, new ProfileChannel())
{
    public readonly StringParam DeviceId = new();
}

public sealed class ProfileDetachDeviceResponse()
    : ServiceResponse<ProfileDetachDeviceResponse>(ServiceRequestCode.ProfileDetachDevice, null)
{
    public readonly BoolParam Successfully = new();
}
